// A form as web pages send it: named texts and files.
#pragma once
#include "web_request.h"

#include <string_view>

class WebForm {
public:
    void AddField(std::string name, std::string value) {
        parts_.push_back({std::move(name), std::move(value), {}, {}});
    }
    void AddFile(std::string name, std::string bytes, std::string fileName, std::string type) {
        parts_.push_back({std::move(name), std::move(bytes), std::move(fileName), std::move(type)});
    }

    WebCall To(std::string url) const;

private:
    struct Part {
        std::string name, value, fileName, type;
    };
    std::string ToUrlEncoded() const;
    std::string ToMultipart(std::string_view boundary) const;

    std::vector<Part> parts_;
};
