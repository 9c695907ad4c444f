// Puts the whole story where somebody says that the player is.
#pragma once

struct Episode;
struct ICustomizablesUnlockerFactory;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IStoryReloader;
struct ITaskTreeFactory;
struct IUserSettings;

struct IEpisodeProgressionUnlocker {
    virtual ~IEpisodeProgressionUnlocker() = default;
    // The first so many episodes are done, with all their tasks, and none behind them has begun.
    // Special ones and the present episode stay as they are. What was chosen in them follows over
    // the next frames.
    virtual void UnlockFromProgressionIndex(int progression) = 0;
};

class EpisodeProgressionUnlocker final : public IEpisodeProgressionUnlocker {
public:
    EpisodeProgressionUnlocker(IEpisodeModel& episodeModel,
                               const IEpisodeProgressionModel& episodeProgressionModel,
                               IUserSettings& userSettings, ITaskTreeFactory& taskTreeFactory,
                               ICustomizablesUnlockerFactory& customizablesUnlockerFactory,
                               IStoryReloader& storyReloader)
        : episodeModel_(episodeModel),
          episodeProgressionModel_(episodeProgressionModel),
          userSettings_(userSettings),
          taskTreeFactory_(taskTreeFactory),
          customizablesUnlockerFactory_(customizablesUnlockerFactory),
          storyReloader_(storyReloader) {}
    void UnlockFromProgressionIndex(int progression) override;

private:
    void Set(const Episode& episode, bool isComplete);

    IEpisodeModel& episodeModel_;
    const IEpisodeProgressionModel& episodeProgressionModel_;
    IUserSettings& userSettings_;
    ITaskTreeFactory& taskTreeFactory_;
    ICustomizablesUnlockerFactory& customizablesUnlockerFactory_;
    IStoryReloader& storyReloader_;
};
