// A player with five lives, who isn't logged in yet. Boot has not completed yet.
#pragma once
#include "cloud/accounts/FakeAccount.h"
#include "economy/grants/GameItemRegistries.h"
#include "economy/lives/LivesManagerSystem.h"
#include "economy/times/RunningTime.h"

struct GivenLivesConfig : IConfigGetter<LivesConfig> {
    std::shared_ptr<const LivesConfig> Get() const override {
        return std::make_shared<LivesConfig>(values);
    }
    LivesConfig values;
};

struct OwnedLives : OwnedItems {
    OwnedLives()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<LivesPersistableState>("livesState", Table::Private);
          }) {
        inventory.Set("Life", 5, {});
    }

    void Boot() { time.lifeCycle.BootWasCompleted(); }

    SteppedCalendar calendar;
    RunningTime time{*this};
    GameItemConsumerRegistry consumers;
    GameItemInfoProviderRegistry infos;
    FakeAccount account;
    GivenLivesConfig config;
    UserSettingsGetter<LivesPersistableState> livesState{document};
    LivesManagerSystem system{inventory,  time.unlimited, time.regeneration, consumers,
                              infos,      config,         account,           document,
                              livesState, time.lifeCycle};
    LivesManager& lives = system.livesManager;
};
