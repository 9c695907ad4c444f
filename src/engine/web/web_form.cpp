#include "web_form.h"

#include "foundation/files/hash.h"
#include "foundation/text/links.h"

#include <algorithm>

namespace {
// Escapes or removes whatever would end the name too early.
std::string Quoted(std::string_view name) {
    std::string quoted = "\"";
    for (const char c : name)
        quoted += c == '"' ? "%22" : c == '\r' || c == '\n' ? "" : std::string(1, c);
    return quoted + '"';
}
}  // namespace

std::string WebForm::ToUrlEncoded() const {
    std::string body;
    for (const Part& part : parts_)
        body.append(body.empty() ? "" : "&")
            .append(UrlEncode(part.name))
            .append("=")
            .append(UrlEncode(part.value));
    return body;
}

std::string WebForm::ToMultipart(std::string_view boundary) const {
    std::string body;
    for (const auto& [name, value, fileName, type] : parts_) {
        body.append("--").append(boundary);
        body += "\r\nContent-Disposition: form-data; name=" + Quoted(name);
        if (!type.empty()) body += "; filename=" + Quoted(fileName) + "\r\nContent-Type: " + type;
        body.append("\r\n\r\n").append(value).append("\r\n");
    }
    return body.append("--").append(boundary).append("--\r\n");
}

WebCall WebForm::To(std::string url) const {
    if (!std::ranges::any_of(parts_, [](const Part& part) { return !part.type.empty(); }))
        return {.url = std::move(url),
                .body = ToUrlEncoded(),
                .headers = {{"Content-Type", "application/x-www-form-urlencoded"}}};
    const std::string boundary = ToHex(RandomBytes(16));  // random, so the content can't contain it
    return {.url = std::move(url),
            .body = ToMultipart(boundary),
            .headers = {{"Content-Type", "multipart/form-data; boundary=" + boundary}}};
}
