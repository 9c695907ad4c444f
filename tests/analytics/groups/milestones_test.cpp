/*
 * Checks which events reach a listener for external analytics when the player makes progress.
 * HeardMilestones writes down each event as "name=value ", and Take returns and clears the text.
 * Progress and the given episodes raise the signals, which the emitters turn into calls of Track,
 * partly under names from the configuration.
 */
#include "analytics/events/ExternalAnalytics.h"
#include "analytics/groups/FirstTimeUserExperienceSystem.h"
#include "analytics/groups/SpecificExternalAnalyticsEmitter.h"
#include "diagnostics/GivenConfig.h"
#include "foundation/records/json_serializer.h"
#include "level/next/IMainProgressionModel.h"
#include "story/episodes/model/GivenStory.h"

#include <gtest/gtest.h>

namespace {
struct HeardMilestones : IExternalAnalyticsListener {
    void Track(std::string_view eventName, const ExternalValue& value) override {
        text += std::string(eventName) + "=" + ToText(value) + " ";
    }
    std::string Take() { return std::exchange(text, {}); }
    std::string text;
};

struct Progress : IMainProgressionModel {
    int GetProgress() const override { return progress; }
    void Reach(int level) {
        // Is set before the signal is raised, so that whoever handles it already reads the new
        // level.
        progress = level;
        ProgressChanged.Raise();
    }
    int progress = 0;
};
}  // namespace

TEST(ExternalAnalytics, EachListenerGetsAnEventOnce) {
    ExternalAnalytics services;
    IExternalAnalytics& analytics = services;
    // Without a listener the event is dropped, not kept for listeners that come later.
    analytics.Track("nobody_listens");
    HeardMilestones listener;
    analytics.RegisterListener(listener);
    // Registering the same listener again has no effect, as each event below is heard once.
    analytics.RegisterListener(listener);
    analytics.Track("mission_started");
    analytics.Track("coins_used", {-30});
    analytics.Track("first_purchase", {InAppPurchaseDTO{.Identifier = "coins1"}});
    EXPECT_TRUE(listener.Take().starts_with(
        R"(mission_started= coins_used=-30 first_purchase={"Identifier":"coins1",)"));
}

TEST(ExternalAnalytics, TheConfigurationNamesLevelsAndEpisodes) {
    ExternalAnalytics analytics;
    HeardMilestones listener;
    analytics.RegisterListener(listener);
    GivenConfig<SpecificExternalAnalyticsConfig> config;
    GivenEpisode episodes;
    Progress progress;
    const SpecificExternalAnalyticsEmitter emitter(analytics, episodes, progress, config);

    // While the configuration is still unset, a level gives no event, but a completed episode
    // gives its general one.
    progress.Reach(20);
    episodes.EpisodeCompleted.Raise("harbour");
    EXPECT_EQ(listener.Take(), "episode_completed_harbour= ");

    *config.section = JsonSerializer::Decode<SpecificExternalAnalyticsConfig>(R"({
        "levels": [{"level": 20, "eventId": "twenty"}, {"level": 20, "eventId": "again"}],
        "episodes": [{"episodeId": "harbour", "eventId": "sea"},
                     {"episodeId": "harbour", "eventId": "again"}]})")
                          .value();
    // Level 20 is reported each time it is reached, and the first of its two entries wins. Levels
    // 19 and 21 have no entry.
    for (const int level : {19, 20, 21, 20}) progress.Reach(level);
    EXPECT_EQ(listener.Take(), "twenty= twenty= ");
    // The general event comes first, then the configured one if there is any. An empty episode id
    // gives neither.
    for (const char* episode : {"harbour", "mill", ""}) episodes.EpisodeCompleted.Raise(episode);
    EXPECT_EQ(listener.Take(), "episode_completed_harbour= sea= episode_completed_mill= ");
}

TEST(ExternalAnalytics, CompletedEpisodeIsReportedAsADay) {
    ExternalAnalytics analytics;
    HeardMilestones listener;
    analytics.RegisterListener(listener);
    GivenEpisode episodes;
    const ClientExternalAnalytics days(analytics, episodes);
    // The name of the event is fixed here, and the episode's id is its value.
    episodes.EpisodeCompleted.Raise("harbour");
    EXPECT_EQ(listener.Take(), "day_completed=harbour ");
}
