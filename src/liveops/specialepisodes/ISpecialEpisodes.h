// For some weeks the player may leave the story for an episode of its own kind, and come back as
// often as he likes. Its tasks are paid with tickets that only levels bring.
#pragma once
#include "foundation/events/event.h"

#include <functional>
#include <string>

struct GameItemsPackage;

struct ISpecialEpisodes {
    virtual ~ISpecialEpisodes() = default;
    // With each change of the episode, also from one normal one to another.
    Event<> CurrentEpisodeChangedToSpecial, CurrentEpisodeChangedToNonSpecial;

    virtual bool IsFeatureAvailable() const = 0;       // one is on
    virtual std::string SpecialEpisodeId() const = 0;  // which one; empty: none is on
    virtual bool IsCurrentEpisodeSpecial() const = 0;  // the player is in one

    // When it is over, tickets that are left turn into something else. The function is called right
    // before that is given, and not at all if there is nothing.
    using WillGive = std::function<void(const GameItemsPackage&)>;
    virtual void ConvertSpecialCurrencyAndGiveRewards(const WillGive& willGive) = 0;
};

// Ways between the story and the special episode, with the screen that covers them.
struct ISpecialEpisodesSwitcher {
    virtual ~ISpecialEpisodesSwitcher() = default;
    virtual void ToggleSpecialEpisode() = 0;
    virtual void PushFlowForLastNormalEpisode() = 0;
    // While one of these ways leads into a special episode, or out of one.
    virtual bool IsRunningWithSpecialEpisodeInvolved() const = 0;
};

struct ISpecialEpisodesDownloadStarter {
    virtual ~ISpecialEpisodesDownloadStarter() = default;
    // Of the episode that is on, else of the one that comes.
    virtual std::string EpisodeId() const = 0;
    virtual bool IsSpecialEpisodeCached() const = 0;
};

struct ISpecialEpisodesCurrencyGiver {
    virtual ~ISpecialEpisodesCurrencyGiver() = default;
    virtual bool ShouldGive() const = 0;     // levels bring tickets, as long as tasks need them
    virtual int AmountForLevel() const = 0;  // how many a level brings that is won now; 0: none
};

// The art of the feature, which may have to be fetched.
struct ISpecialEpisodesClientAssets {
    virtual ~ISpecialEpisodesClientAssets() = default;
    virtual void StartDownloading() = 0;  // unless it is here, or on its way
    virtual bool AreAssetsAvailable() const = 0;
};
