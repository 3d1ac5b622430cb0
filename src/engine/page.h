#pragma once
// The page that shows the program. On the desktop there is none: nothing happens, and every answer is empty.
#include "base/files.h"
#include "base/value.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Page {
std::string origin();                                     // "https://example.org"
std::optional<std::string> query(std::string_view name);  // of the address; "" when it is there without a value

std::string value(const std::string& name);                      // window.NAME as text, "" when the page has none
void publish(const std::string& name, const std::string& text);  // window.NAME = text
void call(const std::string& name, const Value::List& arguments = {});  // window.NAME(...), when the page has it

// window.OBJECT.NAME = function, for as long as the answer is kept. The page may call it between any two frames.
using Offer = std::shared_ptr<void>;
using Offered = std::function<void(const Value::List& arguments)>;
[[nodiscard]] Offer offer(const std::string& object, const std::string& name, Offered);

void keep_files();   // writes the saved files to the browser's storage
Files::Kept kept();  // whether it has them by now
}
