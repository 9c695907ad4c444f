// The boot of programs whose modules are built by a bootstrapper.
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

    // The object that was declared as exactly this type.
    template <class T> T& GetBuildResult() const { return *static_cast<T*>(Find(TypeId::Of<T>())); }
    // Registers the only object of this type, both as this type and as its declared one.
    template <class T> void RegisterInRepository() const { Register(TypeId::Of<T>()); }

private:
    void* Find(TypeId type) const;
    void Register(TypeId type) const;

    IAutomaticBootstrapper& automaticBootstrapper_;
    std::vector<BuildResult> buildResults_;
};
