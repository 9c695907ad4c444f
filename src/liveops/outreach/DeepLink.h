// A link into the game: harbour-tailor://DOMAIN/PATH?a=1
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class DeepLink {
public:
    // Returns nullopt if the text isn't a complete URL.
    static std::optional<DeepLink> Parse(std::string_view text);

    const std::string& GetDomain() const { return domain_; }  // in lower case
    const std::vector<std::string>& GetPath() const { return path_; }
    // The names and values are returned as they are in the link, not decoded.
    const std::map<std::string, std::string, std::less<>>& GetParameters() const {
        return parameters_;
    }

private:
    std::string domain_;
    std::vector<std::string> path_;
    std::map<std::string, std::string, std::less<>> parameters_;
};
