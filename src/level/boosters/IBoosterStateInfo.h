// The state of each booster's button during a level, and whether the booster can be used now.
#pragma once
#include <memory>
#include <string_view>

class BoosterPanelSimplePositionAnimation;
struct IBoosterDefinition;
struct IGameboardFacade;
struct ILumoraLevel;

enum class BoosterState { None = 0, Locked = 10, Disabled = 20, Active = 30, Selected = 40 };

struct IBoosterStateInfo {
    virtual ~IBoosterStateInfo() = default;
    virtual bool CanPerformAction(std::string_view boosterId) const = 0;
    virtual BoosterState Get(const IBoosterDefinition& buttonBooster,
                             std::string_view selectedBooster) const = 0;
    // Call this before you ask for states. No booster is active until the panel has slid in.
    virtual void SetupParent(const BoosterPanelSimplePositionAnimation& panel) = 0;

    bool isBoosterFlowRunning = false;  // a booster is taking effect, so no other can be selected
};

struct IBoosterStateInfoFactory {
    virtual ~IBoosterStateInfoFactory() = default;
    virtual std::unique_ptr<IBoosterStateInfo> Create(IGameboardFacade& gameboard,
                                                      const ILumoraLevel& lumoraLevel) = 0;
};
