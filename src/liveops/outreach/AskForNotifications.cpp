/*
 * Decides when to ask about notifications and carries the question out. Two placement pop-ups have
 * their own conditions, but share AskedForNotifications, which shows the question and stores a
 * "yes". Both also write LAST_LEVEL_KEY, by which the periodic pop-up knows that a level has been
 * dealt with.
 */
#include "AskForNotifications.h"

#include "economy/lives/ILivesManager.h"
#include "level/next/IMainLevels.h"
#include "persistence/store/KorvanePlayerPrefs.h"

// ---------------------------------------------------------------- the question
int AskedForNotifications::Level() const {
    return mainLevels_.GetHumanNumberFromLevelIndex(mainLevels_.GetFarthestUnlockedLevelIndex());
}

bool AskedForNotifications::HasAccepted() const {
    // Either is enough: a "yes" saved by Accept, or a registration that the push service already
    // knows of.
    return KorvanePlayerPrefs::GetBool(ACCEPTED_NOTIFICATION_KEY) ||
           pushNotification_.IsRegisteredForNotifications();
}

Routine AskedForNotifications::AskPlayer() const {
    // Takes the turn before the view opens, since CanAskNow looks at the same turn.
    questionTurn_.Take();
    const auto flow = flows_.CreateFlow();
    // Show gets a copy of this result that shares its value, so the answer can be read here
    // afterwards.
    const EnumeratorResult<bool> accepted;
    co_yield flow->Show(accepted);
    if (accepted) Accept();
}

void AskedForNotifications::Accept() const {
    KorvanePlayerPrefs::SetBool(ACCEPTED_NOTIFICATION_KEY, true);
    pushNotification_.RegisterForPush();
}

// ---------------------------------------------------------------- every few levels
// Considers each level only once, even if the player isn't asked in it.
bool AskForNotificationController::ShouldShow() const {
    // Must come before the level is saved. Otherwise a level in which the turn wasn't free would
    // be used up without a question.
    if (!asked_.CanAskNow()) return false;
    const auto config = config_.Get();
    const int level = asked_.Level();
    // A RepeatStep below 1 has to be refused here, because the remainder below divides by it.
    if (asked_.HasAccepted() || level < config->LevelRequired || config->RepeatStep < 1 ||
        level == KorvanePlayerPrefs::GetInt(LAST_LEVEL_KEY))
        return false;
    KorvanePlayerPrefs::SetInt(LAST_LEVEL_KEY, level);
    // With LevelRequired 10 and RepeatStep 5, levels 10, 15 and 20 give remainder 0 and are asked.
    // Level 12 gives 2 and is only saved. A player who gets from 14 to 16 between two runs isn't
    // asked until 20.
    return (level - config->LevelRequired) % config->RepeatStep == 0;
}

Routine AskForNotificationController::Run(IPlacementViewMediator&) {
    if (ShouldShow()) co_yield asked_.AskPlayer();
}

// ---------------------------------------------------------------- without lives
bool AskForNotificationNoLivesController::ShouldShow() const {
    // Unlike the check above, this one saves nothing, so a refusal leaves the single chance
    // unused.
    return asked_.CanAskNow() && !asked_.HasAccepted() &&
           asked_.Level() >= config_.Get()->LevelRequired && livesManager_.IsOutOfLives() &&
           !KorvanePlayerPrefs::GetBool(ASK_FOR_NOTIFICATION_SHOWN_KEY);
}

// Saves first that the player was asked, because they may quit instead of answering.
Routine AskForNotificationNoLivesController::Run(IPlacementViewMediator&) {
    if (!ShouldShow()) co_return;
    KorvanePlayerPrefs::SetBool(ASK_FOR_NOTIFICATION_SHOWN_KEY, true);
    // Keeps the other pop-up from asking again in this level.
    KorvanePlayerPrefs::SetInt(AskForNotificationController::LAST_LEVEL_KEY, asked_.Level());
    co_yield asked_.AskPlayer();
}
