// Where the file of an archive is, by its name.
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

// On the service.
class CloudUrlGetter : public IUrlGetter {
public:
    explicit CloudUrlGetter(const AutomaticAssetBundlesParameters& parameters)
        : start_(parameters.Host + "/" + parameters.GameName + "/") {}
    std::string GetUrl(const std::string& filename) const override { return start_ + filename; }

private:
    const std::string start_;
};

// What ships, as a path.
struct StreamingAssetsUrlGetter final : IUrlGetter {
    static std::string Folder() { return fileRoots.content + "/shipped/"; }
    std::string GetUrl(const std::string& filename) const override { return Folder() + filename; }
};

// The same as an address.
struct LocalUrlGetter final : IUrlGetter {
    static constexpr std::string_view scheme = "file://";  // the path follows as it is
    std::string GetUrl(const std::string& filename) const override {
        return std::string(scheme) + StreamingAssetsUrlGetter().GetUrl(filename);
    }
};
