/*
 * Makes short-lived keys and certificates in memory with OpenSSL. Two authorities sign themselves
 * on first use and last as long as the process; issue() makes a new key each time and has one of
 * them sign its certificate. Only the first authority's certificate is handed out, so what the
 * stranger signs cannot be verified with it.
 */
#include "server/certificates.h"

#include <openssl/bio.h>
#include <openssl/ec.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <memory>

namespace {
template <class T> using Own = std::unique_ptr<T, void (*)(T*)>;
using Key = Own<EVP_PKEY>;
using Paper = Own<X509>;

struct Authority {
	Key key;
	Paper paper;
};

Key new_key() { return {EVP_EC_gen("P-256"), EVP_PKEY_free}; }

std::string pem(const std::function<void(BIO*)>& write) {
	const Own<BIO> memory{BIO_new(BIO_s_mem()), BIO_free_all};
	write(memory.get());
	char* text = nullptr;
	// text now points into the BIO's own memory, so the string must be copied out before the BIO
	// is freed.
	const long size = BIO_get_mem_data(memory.get(), &text);
	return {text, size_t(size)};
}

void extend(X509* paper, int what, const std::string& value) {
	const Own<X509_EXTENSION> made{X509V3_EXT_conf_nid(nullptr, nullptr, what, value.c_str()), X509_EXTENSION_free};
	// OpenSSL adds a copy, so the extension made here is still ours to free.
	X509_add_ext(paper, made.get(), -1);
}

// Without `by` it signs itself.
Paper certify(const char* name, EVP_PKEY* key, const Authority* by, const std::string& host) {
	static long serial = 0;
	Paper paper{X509_new(), X509_free};
	// Versions count from 0, so 2 means X.509 v3, which extensions need.
	X509_set_version(paper.get(), 2);
	ASN1_INTEGER_set(X509_get_serialNumber(paper.get()), ++serial);
	X509_gmtime_adj(X509_getm_notBefore(paper.get()), -3600);
	X509_gmtime_adj(X509_getm_notAfter(paper.get()), 24 * 3600);
	X509_set_pubkey(paper.get(), key);
	X509_NAME* const subject = X509_get_subject_name(paper.get());
	X509_NAME_add_entry_by_txt(subject, "CN", MBSTRING_UTF8, reinterpret_cast<const uint8_t*>(name), -1, -1, 0);
	// Without an authority the issuer is the subject itself, whose name must therefore be filled
	// in by now.
	X509_set_issuer_name(paper.get(), by ? X509_get_subject_name(by->paper.get()) : subject);
	if (by) {
		const bool numeric = host.find_first_not_of("0123456789.:") == std::string::npos;
		extend(paper.get(), NID_subject_alt_name, (numeric ? "IP:" : "DNS:") + host);
	} else {
		extend(paper.get(), NID_basic_constraints, "critical,CA:TRUE");
		extend(paper.get(), NID_key_usage, "critical,keyCertSign");
	}
	// Last, because the signature covers everything set above.
	X509_sign(paper.get(), by ? by->key.get() : key, EVP_sha256());
	return paper;
}

Authority establish(const char* name) {
	Key key = new_key();
	Paper paper = certify(name, key.get(), nullptr, {});
	return {std::move(key), std::move(paper)};
}

// issue() and authority() must share this one, or the certificates would not fit the authority
// handed out.
const Authority& ours() {
	static const Authority one = establish("Test authority");
	return one;
}
}

Certificate Certificates::issue(const std::string& host, bool by_a_stranger) {
	static const Authority stranger = establish("Somebody else");
	const Key key = new_key();
	const Paper paper = certify("Game server", key.get(), by_a_stranger ? &stranger : &ours(), host);
	return {pem([&](BIO* to) { PEM_write_bio_X509(to, paper.get()); }),
		pem([&](BIO* to) { PEM_write_bio_PrivateKey(to, key.get(), nullptr, nullptr, 0, nullptr, nullptr); })};
}

const std::string& Certificates::authority() {
	static const std::string made = pem([](BIO* to) { PEM_write_bio_X509(to, ours().paper.get()); });
	return made;
}
