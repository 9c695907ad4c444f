/*
 * Decides whether tutorials may start, by asking the game's models about tasks, levels, boosters,
 * rewards and the view on top. Each condition works out its answer anew on every call to CanRun
 * and stores nothing. ViewTutorialConditionsSystem builds them all from one bundle of services and
 * adds them to the registry. One condition also changes the inventory while it answers.
 */
#include "TutorialConditions.h"

#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "engine/canvas/button.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/next/IMainProgressionModel.h"
#include "level/rewards/ILevelRewardGetter.h"
#include "mainflow/MainView.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/IActiveTaskCollection.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/tutorials/TutorialRegistries.h"

#include <algorithm>

// ---------------------------------------------------------------- tasks and levels
bool TaskActiveCondition::CanRun() {
    // The balance is read on each call, so the answer follows what the player earns and spends.
    const int stars = inventoryManager_.GetAmount(InventoryItem::StoryCurrency);
    return tasks_.CountAffordableActiveTasks(stars) > 0;
}

bool LevelCondition::CanRun() {
    // An affordable task rules out a level tutorial, and so does an active automatic task,
    // whatever the balance is.
    return !tasks_.HasAnyActiveAutomaticTasks() && !taskCondition_.CanRun();
}

bool PreGameBoosterCondition::CanRun() {
    // Must match unlockAtLevelIndex of these boosters in content/BoostersMetaData.json. If they
    // unlock later, the tutorial asks the player to pick one that's still locked.
    constexpr int levelsBefore = 5, needed = 3;
    // The match is exact: at a progress of 4 or 6 this returns before touching the inventory.
    if (progression_.GetProgress() != levelsBefore) return false;
    // Tops each booster up to three instead of adding three: a player with 1 rocket gets 2 more,
    // one with 4 gets none. This matters because CanRun may be asked repeatedly at the same
    // progress.
    for (const std::string booster :
         {InventoryItem::BoosterRocket, InventoryItem::BoosterBomb, InventoryItem::BoosterMagic})
        if (const int has = inventoryManager_.GetAmount(booster); has < needed)
            inventoryManager_.Add(booster, needed - has, "preGameTutorial");
    return true;
}

bool LevelDifficultyCondition::CanRun() {
    const LevelPlayingContext next = availableLevel_.GetContextForNextAvailableLevel();
    // Both parts must hold, so a hard level outside the main flow doesn't count.
    return next.IsFlowContextAFullMatch(PlayFlowIdentifiers::Main) && next.Difficulty() != "normal";
}

bool LevelRewardCondition::CanRun() {
    // The minigame is looked up at the player's current progress. If one is injected there, the
    // reward alone isn't enough.
    return levelRewardGetter_.TryFindReward() &&
           !minigames_.TryGetInjectedMinigame(progression_.GetProgress());
}

// ---------------------------------------------------------------- people
// The customizable's id is a person's id, followed by the part to be changed.
EarringsCustomizableVisibleCondition::EarringsCustomizableVisibleCondition(
    const ICustomizableButtonVisibilityRegistry& visibility, const IEpisodeModel& episodeModel,
    const IViewStack& viewStack)
    : CustomizableButtonVisibleCondition(visibility, "2262ec2b768aa604b890d0d027fa632fEarrings",
                                         CustomizableType::Salon),
      episodeModel_(episodeModel),
      viewStack_(viewStack) {}

bool EarringsCustomizableVisibleCondition::CanRun() {
    // These are constants, so the lambda below can use buttonPath without capturing it.
    constexpr auto episode = "Wrenna", buttonPath = "SafeArea/EpisodeFlowButtons/Salon";
    if (!CustomizableButtonVisibleCondition::CanRun() ||
        episodeModel_.GetCurrentEpisodeId() != episode)
        return false;
    // The cast gives null if the top view is of another type, and the condition is then false.
    auto* const mainView = dynamic_cast<MainView*>(viewStack_.TopView());
    return mainView &&
           std::ranges::any_of(mainView->Root().FindAllBelow<Button>(), [](const Button* button) {
               // The path only has to contain this text, so a button deeper below that node counts
               // too.
               return button->Owner().Path().contains(buttonPath);
           });
}

// ---------------------------------------------------------------- all of them
ViewTutorialConditionsSystem::ViewTutorialConditionsSystem(const ViewTutorialConditionsServices& s)
    : firstTask_("FirstTask", s.tasks, s.inventoryManager),
      secondTask_("SecondTask", s.tasks, s.inventoryManager),
      firstLevel_("FirstLevel", firstTask_, s.tasks),
      secondLevel_("SecondLevel", firstTask_, s.tasks),
      thirdLevel_("ThirdLevel", firstTask_, s.tasks),
      preGameBooster_(s.progression, s.inventoryManager),
      levelDifficulty_(s.availableLevel),
      levelReward_(s.levelRewardGetter, s.progression, s.minigames),
      earrings_(s.visibility, s.episodeModel, s.viewStack) {
    // The registry gets the members themselves, not copies. A new condition must be added to this
    // list as well as to the class, or it is never registered.
    for (ITutorialCondition* const condition : std::initializer_list<ITutorialCondition*>{
             &firstTask_, &secondTask_, &firstLevel_, &secondLevel_, &thirdLevel_, &preGameBooster_,
             &levelDifficulty_, &levelReward_, &earrings_, &test_})
        s.registry.Add(*condition);
}
