// How each booster's button stands while a level is played, and whether a tapped one may start.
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
    // Nothing is active before the panel has slid in. Call it before you ask for states.
    virtual void SetupParent(const BoosterPanelSimplePositionAnimation& panel) = 0;

    bool isBoosterFlowRunning = false;  // one is in use, so no other may start
};

struct IBoosterStateInfoFactory {
    virtual ~IBoosterStateInfoFactory() = default;
    virtual std::unique_ptr<IBoosterStateInfo> Create(IGameboardFacade& gameboard,
                                                      const ILumoraLevel& lumoraLevel) = 0;
};
