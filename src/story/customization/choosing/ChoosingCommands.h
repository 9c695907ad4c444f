#pragma once
#include "IChooseCustomizationFlowEvents.h"
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"

class Commands;
struct IChooseCustomizationCameraAnimatorFactory;
struct IChooseCustomizationFlowFactory;
struct IChooseCustomizationView;
struct ICustomizablesRegistry;
struct ICustomizationPrizeHandlerRegistry;
struct IFlow;
struct IFlowStack;
struct IViewStack;

NAMED_ENUM(ChoosingLog, on, off)

// Commands that make choices like a player, and log what happens.
class ChoosingCommands {
public:
    ChoosingCommands(Commands& commands, const ICustomizablesRegistry& customizables,
                     IChooseCustomizationFlowFactory& flows, IChooseCustomizationFlowEvents& events,
                     IChooseCustomizationCameraAnimatorFactory& cameras,
                     const ICustomizationPrizeHandlerRegistry& prizes, IFlowStack& flowStack,
                     const IViewStack& viewStack);

private:
    Routine Choose(std::string id);
    Routine MoveCameraDuring(std::shared_ptr<IFlow> flow);
    Routine ShowPrizes(std::string id);
    Routine RunPrizes(SharedCustomizable customizable, Ref<IChooseCustomizationView> view);
    Routine Pick(std::string variationId);
    void SetLog(ChoosingLog wanted);
    bool IsOpen(const std::shared_ptr<IFlow>& flow) const;
    IChooseCustomizationView* View() const;  // the topmost one, or null

    Commands& commands_;
    const ICustomizablesRegistry& customizables_;
    IChooseCustomizationFlowFactory& flows_;
    IChooseCustomizationFlowEvents& events_;
    IChooseCustomizationCameraAnimatorFactory& cameras_;
    const ICustomizationPrizeHandlerRegistry& prizes_;
    IFlowStack& flowStack_;
    const IViewStack& viewStack_;
    std::vector<Connection> log_;
    Fiber camera_, prize_;
};
