// For a limited time, players can leave the story for a special episode, and go back and forth as
// often as they like. Its tasks are paid with tickets, which players get for winning levels.
#pragma once
#include "foundation/events/event.h"

#include <functional>
#include <string>

struct GameItemsPackage;

struct ISpecialEpisodes {
    virtual ~ISpecialEpisodes() = default;
    // Raised on each change of the episode, even from one normal episode to another.
    Event<> CurrentEpisodeChangedToSpecial, CurrentEpisodeChangedToNonSpecial;

    virtual bool IsFeatureAvailable() const = 0;       // a special episode is on
    virtual std::string SpecialEpisodeId() const = 0;  // empty if none is on
    virtual bool IsCurrentEpisodeSpecial() const = 0;  // the player is in a special episode

    // When the special episode is over, turns leftover tickets into other items. Calls willGive
    // right before granting them, or not at all if there is nothing.
    using RewardsCallback = std::function<void(const GameItemsPackage&)>;
    virtual void ConvertSpecialCurrencyAndGiveRewards(const RewardsCallback& willGive) = 0;
};

// Takes the player into the special episode and back, with a screen that covers the change.
struct ISpecialEpisodesSwitcher {
    virtual ~ISpecialEpisodesSwitcher() = default;
    virtual void ToggleSpecialEpisode() = 0;
    virtual void PushFlowForLastNormalEpisode() = 0;
    // True while the player is on the way into a special episode, or out of one.
    virtual bool IsRunningWithSpecialEpisodeInvolved() const = 0;
};

struct ISpecialEpisodesDownloadStarter {
    virtual ~ISpecialEpisodesDownloadStarter() = default;
    // The special episode that is on, or else the one to download ahead of time.
    virtual std::string EpisodeId() const = 0;
    virtual bool IsSpecialEpisodeCached() const = 0;
};

struct ISpecialEpisodesCurrencyGiver {
    virtual ~ISpecialEpisodesCurrencyGiver() = default;
    virtual bool ShouldGive() const = 0;     // winning a level can bring tickets
    virtual int AmountForLevel() const = 0;  // tickets for winning a level now; may be 0
};

// The feature's assets, which may have to be downloaded.
struct ISpecialEpisodesClientAssets {
    virtual ~ISpecialEpisodesClientAssets() = default;
    virtual void StartDownloading() = 0;  // unless they are here, or being downloaded
    virtual bool AreAssetsAvailable() const = 0;
};
