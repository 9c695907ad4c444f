// Named texts about the state of the program, for crash files. They're requested when there's a
// crash. Any module can add some.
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
    virtual void Register(CrashAttachmentDataProvider provider) = 0;  // throws if the name is taken
    virtual const std::vector<CrashAttachmentDataProvider>& GetAll() const = 0;
};

class CrashAttachmentDataProviderRegistry : public ICrashAttachmentDataProviderRegistry {
public:
    void Register(CrashAttachmentDataProvider provider) override;
    const std::vector<CrashAttachmentDataProvider>& GetAll() const override { return providers_; }

private:
    std::vector<CrashAttachmentDataProvider> providers_;
};
