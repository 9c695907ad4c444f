// The boot of programs that leave the building of their modules to a bootstrapper.
#pragma once
#include "BootBase.h"
#include "boot/di/ManagerRepository.h"
#include "boot/di/TypeId.h"

#include <functional>
#include <vector>

struct IAnalytics;
struct IApplicationLifeCycleEvents;

// One object and all types that it can be asked for, its own one first.
struct BuildResult {
    struct View {
        TypeId type;
        void* object;
    };
    std::vector<View> views;
    IManager* manager = nullptr;

    template <class T, class... Interfaces> static BuildResult Of(T& object) {
        BuildResult result{{{TypeId::Of<T>(), &object},
                            {TypeId::Of<Interfaces>(), static_cast<Interfaces*>(&object)}...}};
        if constexpr (std::is_base_of_v<IManager, T>) result.manager = &object;
        return result;
    }
};

struct IAutomaticBootstrapper {
    virtual ~IAutomaticBootstrapper() = default;
    virtual std::vector<BuildResult> Boot(std::function<void(float)> onProgress) = 0;
};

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
