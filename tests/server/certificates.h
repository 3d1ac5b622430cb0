#pragma once
// Certificates for servers of this machine, signed by an authority that is made for this run.
#include <string>

struct Certificate {
	std::string chain, key;  // as PEM
};

namespace Certificates {
Certificate issue(const std::string& host, bool by_a_stranger = false);  // a name or a numeric address
const std::string& authority();                                          // as PEM
}
