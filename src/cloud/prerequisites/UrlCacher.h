#pragma once
#include "IPrerequisites.h"
#include "IUrlCacher.h"

#include <map>

struct IAnalytics;
struct IWebRequestFactory;
struct WebAnswer;

struct UrlInfo {
    static std::string GetFileExtension(const std::string& url);  // ".png"
    // True for https, the game's own service, and addresses on this machine.
    static bool IsValidUrl(const std::string& url);
};

class UrlCacher final : public IUrlCacher {
public:
    UrlCacher(const std::string& domain, IAnalytics& analytics, IWebRequestFactory& web);

    Routine Cache(std::string url, EnumeratorResult<bool> success) override;
    std::string GetCachePath(const std::string& url) const override;
    bool IsCached(const std::string& url) const override;
    void Delete(const std::string& path) override;
    std::vector<std::string> GetAllCached() const override;
    std::shared_ptr<const Texture> LoadTextureFromCache(const std::string& url) const override;

private:
    void ReportError(const std::string& url, const char* errorName, std::string errorMessage,
                     const std::string& exception = "");
    bool StoreAnswer(const std::string& url, const WebAnswer& answer);
    bool Write(const std::string& url, const std::string& bytes);

    const std::string domain_, cachePath_;
    IAnalytics& analytics_;
    IWebRequestFactory& web_;
};

class UrlCacherFactory final : public IUrlCacherFactory {
public:
    explicit UrlCacherFactory(IAnalytics& analytics) : analytics_(analytics) {}
    std::unique_ptr<IUrlCacher> Create(const std::string& domain) override;

private:
    IAnalytics& analytics_;
};

// The identifier is the address.
struct UrlCacherPrerequisite final : Prerequisite {
    using Prerequisite::Prerequisite;
};

class UrlCachingPrerequisiteResolver final : public IPrerequisiteResolver {
public:
    UrlCachingPrerequisiteResolver(IUrlCacherFactory& cachers, IPrerequisites& prerequisites)
        : cacher(cachers.Create("prerequisites")) {
        prerequisites.RegisterResolver<UrlCacherPrerequisite>(*this);
    }

    bool IsResolved(const Prerequisite& prerequisite) const override;
    Routine Resolve(std::shared_ptr<const Prerequisite> prerequisite,
                    std::function<void(float)> onProgress, EnumeratorResult<bool> result) override;

    const std::unique_ptr<IUrlCacher> cacher;
};
