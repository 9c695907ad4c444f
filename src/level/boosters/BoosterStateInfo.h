#pragma once
#include "IBoosterStateInfo.h"

struct IBoosterModel;

class BoosterStateInfo : public IBoosterStateInfo {
public:
    BoosterStateInfo(IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
                     const IBoosterModel& boosters)
        : gameboard_(gameboard), lumoraLevel_(lumoraLevel), boosters_(boosters) {}

    bool CanPerformAction(std::string_view boosterId) const override;
    BoosterState Get(const IBoosterDefinition& buttonBooster,
                     std::string_view selectedBooster) const override;
    void SetupParent(const BoosterPanelSimplePositionAnimation& panel) override { panel_ = &panel; }

private:
    bool IsLocked(const IBoosterDefinition& booster) const;

    IGameboardFacade& gameboard_;
    const ILumoraLevel& lumoraLevel_;
    const IBoosterModel& boosters_;
    const BoosterPanelSimplePositionAnimation* panel_ = nullptr;
};

class BoosterStateInfoFactory : public IBoosterStateInfoFactory {
public:
    explicit BoosterStateInfoFactory(IBoosterModel& boosters) : boosters_(boosters) {}
    std::unique_ptr<IBoosterStateInfo> Create(IGameboardFacade& gameboard,
                                              const ILumoraLevel& lumoraLevel) override {
        return std::make_unique<BoosterStateInfo>(gameboard, lumoraLevel, boosters_);
    }

private:
    const IBoosterModel& boosters_;
};
