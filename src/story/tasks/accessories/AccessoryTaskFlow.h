// Lets the player put an accessory on.
#pragma once
#include "AccessoryTasks.h"
#include "foundation/flows/flow.h"

struct IChooseCustomizationFlowFactory;
struct ICustomizablesRegistry;

struct IAccessoryTaskFlowEvents {
    virtual ~IAccessoryTaskFlowEvents() = default;
    // AccessoryTaskFlow::Run raises this after the choice flow has finished. If Run stops early
    // because the place or the customizable is missing, nothing is raised.
    Event<> Ended;
    void InvokeEnded() { Ended.Raise(); }
};

// The members are references, so the struct can't be built without giving all four, and it owns
// none of them.
struct AccessoryTaskFlowServices {
    IChooseCustomizationFlowFactory& flowFactory;
    const IEpisodeModel& episodeModel;
    const ICustomizablesRegistry& customizablesRegistry;
    IAccessoryTaskFlowEvents& flowEvents;
};

class AccessoryTaskFlow final : public IFlow {
public:
    AccessoryTaskFlow(const AccessoryTaskFlowServices& services, AccessoryTask accessoryTask)
        : services_(services), accessoryTask_(std::move(accessoryTask)) {}
    Routine Run() override;

private:
    // Held by reference, as in the factory, so the services struct must outlive the flows that use
    // it.
    const AccessoryTaskFlowServices& services_;
    const AccessoryTask accessoryTask_;
};

struct IAccessoryTaskFlowFactory {
    virtual ~IAccessoryTaskFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(AccessoryTask accessoryTask) = 0;
};

class AccessoryTaskFlowFactory final : public IAccessoryTaskFlowFactory {
public:
    explicit AccessoryTaskFlowFactory(const AccessoryTaskFlowServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> Create(AccessoryTask accessoryTask) override {
        // The task is moved into the new flow, so later changes by the caller can't reach it.
        return std::make_shared<AccessoryTaskFlow>(services_, std::move(accessoryTask));
    }

private:
    const AccessoryTaskFlowServices& services_;
};
