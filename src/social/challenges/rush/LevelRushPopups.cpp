/*
 * Turns a start and a fall in the mail run into requests for views, which stay until they are
 * cleared.
 */
#include "LevelRushPopups.h"

#include "level/session/LevelEndAction.h"
#include "persistence/settings/IUserSettingsGetter.h"

LevelRushPopupRequester::LevelRushPopupRequester(
    LevelRushPopupRequest& requests, ILevelEndActionOverride& levelEndAction,
    ILevelRushActivator& activator, ILevelRushProgressionEvents& progressionEvents,
    const IUserSettingsGetter<LevelRushPersistentData>& persistentData)
    : activated_(activator.FeatureActivated.Connect([&](auto&) {
          // The flag is only read here: requesting the intro doesn't yet count as having seen it.
          if (!persistentData.Get()->HasSeenIntroView) requests.RequestPopup(LevelRushPopup::Intro);
      })),
      regressed_(progressionEvents.FeatureRegressed.Connect([&](int) {
          // Without going home, the player wouldn't reach the screen where the request is
          // answered.
          levelEndAction.SetOverride(LevelEndAction::Home);
          requests.RequestPopup(LevelRushPopup::Progress);
      })) {}
