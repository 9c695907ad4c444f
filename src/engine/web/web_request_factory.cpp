#include "web_request_factory.h"

#include <algorithm>

namespace {
class SentRequest : public IWebRequest {
public:
    explicit SentRequest(WebCall call) : url_(call.url), request_(std::move(call)) {}
    const std::string& Url() const override { return url_; }
    bool IsDone() const override { return request_.IsDone(); }
    const WebAnswer& Answer() const override { return request_.Answer(); }

private:
    const std::string url_;
    const WebRequest request_;
};
}  // namespace

std::unique_ptr<IWebRequest> WebRequestFactory::CreateRequest(WebCall call) {
    return std::make_unique<SentRequest>(std::move(call));
}

const std::string* FindHeader(const WebHeaders& headers, std::string_view name) {
    const auto found = std::ranges::find(headers, name, &WebHeaders::value_type::first);
    return found == headers.end() ? nullptr : &found->second;
}
