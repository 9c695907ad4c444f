// Requests behind an interface, so that tests can replace the web.
#pragma once
#include "web_request.h"

#include <string_view>

struct IWebRequest {
    virtual ~IWebRequest() = default;  // cancels it
    virtual const std::string& Url() const = 0;
    virtual bool IsDone() const = 0;
    virtual const WebAnswer& Answer() const = 0;  // once it's done
};

struct IWebRequestFactory {
    virtual ~IWebRequestFactory() = default;
    virtual std::unique_ptr<IWebRequest> CreateRequest(WebCall call) = 0;  // and sends it
};

struct WebRequestFactory : IWebRequestFactory {
    std::unique_ptr<IWebRequest> CreateRequest(WebCall call) override;
};

// Null if there is no such header. Names in answers are in lower case.
const std::string* FindHeader(const WebHeaders& headers, std::string_view name);
