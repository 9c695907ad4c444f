// The boot of programs that leave the building of their modules to a bootstrapper.
#pragma once
#include "BootBase.h"
#include "boot/di/IAutomaticBootstrapper.h"

struct IAnalytics;
struct IApplicationLifeCycleEvents;

class BootBaseWithBootstrapping : public BootBaseBasic {
public:
    BootBaseWithBootstrapping(Host& host, IAutomaticBootstrapper& bootstrapper)
        : BootBaseBasic(host), automaticBootstrapper_(bootstrapper) {}

protected:
    Routine Boot() override;
    virtual void OnBootProgress(float) {}
    virtual Routine RegisterManagers(IApplicationLifeCycleEvents& events) = 0;

    // Built as exactly this type.
    template <class T> T& GetBuildResult() const { return *static_cast<T*>(Find(TypeId::Of<T>())); }
    // As this type and as its own, where only one object serves.
    template <class T> void RegisterInRepository() const { Register(TypeId::Of<T>()); }

private:
    void* Find(TypeId type) const;
    void Register(TypeId type) const;

    IAutomaticBootstrapper& automaticBootstrapper_;
    std::vector<BuildResult> buildResults_;
};
