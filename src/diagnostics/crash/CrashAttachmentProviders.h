// What a crash file tells of the program: texts by name, asked for when there is a crash. Any
// module may add some.
#pragma once
#include <functional>
#include <string>
#include <vector>

struct CrashAttachmentDataProvider {
    std::string name;
    std::function<std::string()> getData;
};

struct ICrashAttachmentDataProviderRegistry {
    virtual ~ICrashAttachmentDataProviderRegistry() = default;
    virtual void Register(CrashAttachmentDataProvider provider) = 0;  // a second of a name throws
    virtual const std::vector<CrashAttachmentDataProvider>& GetAll() const = 0;
};

class CrashAttachmentDataProviderRegistry : public ICrashAttachmentDataProviderRegistry {
public:
    void Register(CrashAttachmentDataProvider provider) override;
    const std::vector<CrashAttachmentDataProvider>& GetAll() const override { return providers_; }

private:
    std::vector<CrashAttachmentDataProvider> providers_;
};
