// Chooses what comes before a main level: the view in which boosters are picked, or nothing.
#pragma once
#include "MainPreGameViewController.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"

struct ILevelInfo;
struct IMainProgressionModel;

struct PlayFlowConfig {
    int firstPreGameViewLevel = 2;  // with less progress than this there is no view
    void Members(MemberList& m) { m("FirstPreGameViewLevel", firstPreGameViewLevel); }
};

class MainPrePlayViewControllerFactory : public ILevelFlowPreAttemptFactory {
public:
    MainPrePlayViewControllerFactory(const MainPreGameServices& services,
                                     const IMainProgressionModel& mainProgressionModel,
                                     const IConfigGetter<PlayFlowConfig>& playflowConfig,
                                     ILevelFlowPreAttemptFactoryRegistry& registry)
        : services_(services),
          mainProgressionModel_(mainProgressionModel),
          playflowConfig_(playflowConfig) {
        registry.Register(*this);
    }
    bool SupportsContext(const LevelPlayingContext& context) const override;
    std::unique_ptr<ILevelFlowPreAttempt> Create(const LevelPlayingContext& context) override;

private:
    const MainPreGameServices services_;
    const IMainProgressionModel& mainProgressionModel_;
    const IConfigGetter<PlayFlowConfig>& playflowConfig_;
};
