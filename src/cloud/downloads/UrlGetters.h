// Returns the address of an archive's file.
#pragma once
#include "engine/files/roots.h"

#include <string>

struct IUrlGetter {
    virtual ~IUrlGetter() = default;
    virtual std::string GetUrl(const std::string& filename) const = 0;
};

struct AutomaticAssetBundlesParameters {
    std::string Host, GameName;  // "https://archives.example", "tailor"
};

// Addresses on the service.
class CloudUrlGetter : public IUrlGetter {
public:
    explicit CloudUrlGetter(const AutomaticAssetBundlesParameters& parameters)
        : baseUrl_(parameters.Host + "/" + parameters.GameName + "/") {}
    std::string GetUrl(const std::string& filename) const override { return baseUrl_ + filename; }

private:
    const std::string baseUrl_;
};

// Paths of the shipped archives.
struct StreamingAssetsUrlGetter final : IUrlGetter {
    static std::string Folder() { return fileRoots.content + "/shipped/"; }
    std::string GetUrl(const std::string& filename) const override { return Folder() + filename; }
};

// The same paths, as "file://" addresses.
struct LocalUrlGetter final : IUrlGetter {
    static constexpr std::string_view scheme = "file://";  // followed by the path, unescaped
    std::string GetUrl(const std::string& filename) const override {
        return std::string(scheme) + StreamingAssetsUrlGetter().GetUrl(filename);
    }
};
