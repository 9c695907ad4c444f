// Conditions for starting the tutorials on views.
#pragma once
#include "story/customization/choosing/ICustomizableButtonVisibility.h"
#include "ui/views/tutorials/ITutorialCondition.h"

// Declarations are enough here because the conditions only keep references. The .cpp file includes
// the full types before it calls them.
struct IActiveTaskCollection;
struct IAvailableLevelPlayingContext;
struct IEpisodeModel;
struct IInventoryManager;
struct ILevelRewardGetter;
struct IMainProgressionModel;
struct IMinigameMainProgressionModel;
struct IViewStack;
struct TutorialConditionRegistry;

// True if the player can pay for a task. Several tutorials need this, each with an id of its own.
class TaskActiveCondition : public ITutorialCondition {
public:
    // The id is kept as a pointer, not copied, so its text must outlive the condition. The string
    // literals passed by ViewTutorialConditionsSystem do.
    TaskActiveCondition(const char* id, const IActiveTaskCollection& tasks,
                        const IInventoryManager& inventoryManager)
        : id_(id), tasks_(tasks), inventoryManager_(inventoryManager) {}
    std::string_view Id() const override { return id_; }
    bool CanRun() override;

private:
    const char* id_;
    const IActiveTaskCollection& tasks_;
    const IInventoryManager& inventoryManager_;
};

// True if the player can only continue by playing a level.
class LevelCondition : public ITutorialCondition {
public:
    // The condition given as taskCondition has to be false for this one to be true. It is asked
    // again on each call, so it must outlive this object. All three level conditions share
    // firstTask_.
    LevelCondition(const char* id, ITutorialCondition& taskCondition,
                   const IActiveTaskCollection& tasks)
        : id_(id), taskCondition_(taskCondition), tasks_(tasks) {}
    std::string_view Id() const override { return id_; }
    bool CanRun() override;

private:
    // Not owned, like the id of TaskActiveCondition.
    const char* id_;
    ITutorialCondition& taskCondition_;
    const IActiveTaskCollection& tasks_;
};

// True right before level 6. Also gives the player the boosters that the tutorial needs.
class PreGameBoosterCondition : public ITutorialCondition {
public:
    PreGameBoosterCondition(IMainProgressionModel& progression, IInventoryManager& inventoryManager)
        : progression_(progression), inventoryManager_(inventoryManager) {}
    std::string_view Id() const override { return "PreGameBoosterLevelCondition"; }
    bool CanRun() override;

private:
    IMainProgressionModel& progression_;
    // Not const, unlike in TaskActiveCondition, because CanRun adds missing boosters.
    IInventoryManager& inventoryManager_;
};

// True before a main level whose difficulty isn't normal.
class LevelDifficultyCondition : public ITutorialCondition {
public:
    explicit LevelDifficultyCondition(IAvailableLevelPlayingContext& availableLevel)
        : availableLevel_(availableLevel) {}
    std::string_view Id() const override { return "LevelDifficultyCondition"; }
    // Takes the flow and the difficulty from the context of the next available level, not from the
    // player's progress.
    bool CanRun() override;

private:
    IAvailableLevelPlayingContext& availableLevel_;
};

// True before a level that gives a present, unless a minigame comes first.
class LevelRewardCondition : public ITutorialCondition {
public:
    LevelRewardCondition(const ILevelRewardGetter& levelRewardGetter,
                         const IMainProgressionModel& progression,
                         const IMinigameMainProgressionModel& minigames)
        : levelRewardGetter_(levelRewardGetter), progression_(progression), minigames_(minigames) {}
    std::string_view Id() const override { return "LevelReward"; }
    // Needs both a reward and the absence of a minigame at the current progress.
    bool CanRun() override;

private:
    const ILevelRewardGetter& levelRewardGetter_;
    const IMainProgressionModel& progression_;
    const IMinigameMainProgressionModel& minigames_;
};

// True if the main screen shows the button for something that can be customised.
class CustomizableButtonVisibleCondition : public ITutorialCondition {
public:
    // The id is taken by value and moved into a member, so the caller may pass a temporary.
    CustomizableButtonVisibleCondition(const ICustomizableButtonVisibilityRegistry& visibility,
                                       std::string customizableId, CustomizableType type)
        : visibility_(visibility), customizableId_(std::move(customizableId)), type_(type) {}
    // Asks for the id and the type together. Derived classes supply Id() and can add requirements,
    // as the earrings do.
    bool CanRun() override { return visibility_.IsVisible(customizableId_, type_); }

private:
    const ICustomizableButtonVisibilityRegistry& visibility_;
    // An own copy, unlike the ids kept as pointers above.
    const std::string customizableId_;
    const CustomizableType type_;
};

// Narrows the base class's check to one episode, and to the moment when the main view is on top
// and really contains the button. The registry's answer alone wouldn't tell which view is on top.
class EarringsCustomizableVisibleCondition : public CustomizableButtonVisibleCondition {
public:
    EarringsCustomizableVisibleCondition(const ICustomizableButtonVisibilityRegistry& visibility,
                                         const IEpisodeModel& episodeModel,
                                         const IViewStack& viewStack);
    std::string_view Id() const override { return "EarringsCustomizableVisible"; }
    // Calls the base version first and stops there if that is false, so the search through the
    // view's buttons only happens when the cheaper questions have passed.
    bool CanRun() override;

private:
    const IEpisodeModel& episodeModel_;
    const IViewStack& viewStack_;
};

// Never true, to disable a tutorial.
struct TestCondition : ITutorialCondition {
    std::string_view Id() const override { return "FakeConditionWillDisable"; }
    bool CanRun() override { return false; }
};

// Bundles what the conditions need, so that the system's constructor takes a single parameter. It
// is an aggregate filled by position: a field that is added or moved here needs the same change in
// the type list in Register.cpp. It owns nothing, so the services must outlive their users.
struct ViewTutorialConditionsServices {
    // Receives every condition while the system is being built.
    TutorialConditionRegistry& registry;
    IEpisodeModel& episodeModel;
    IMainProgressionModel& progression;
    IAvailableLevelPlayingContext& availableLevel;
    ILevelRewardGetter& levelRewardGetter;
    IInventoryManager& inventoryManager;
    ICustomizableButtonVisibilityRegistry& visibility;
    IViewStack& viewStack;
    IActiveTaskCollection& tasks;
    IMinigameMainProgressionModel& minigames;
};

// Owns the conditions and registers them when it is built. The registry is given references to the
// members, so this object must stay at its address for as long as the registry uses them. A copy
// would not be registered.
class ViewTutorialConditionsSystem {
public:
    // The struct is only read during construction. The conditions keep references to the services
    // it names, not to the struct itself.
    explicit ViewTutorialConditionsSystem(const ViewTutorialConditionsServices& services);

private:
    // Members are built in this order and destroyed in reverse. The level conditions refer to
    // firstTask_, so it stands before them and outlives them.
    TaskActiveCondition firstTask_, secondTask_;
    LevelCondition firstLevel_, secondLevel_, thirdLevel_;
    PreGameBoosterCondition preGameBooster_;
    LevelDifficultyCondition levelDifficulty_;
    LevelRewardCondition levelReward_;
    EarringsCustomizableVisibleCondition earrings_;
    TestCondition test_;
};
