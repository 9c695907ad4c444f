// Shows messages and questions about the synchronisation of the player's document.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/json.h"

#include <optional>
#include <string>

enum class LoginPickResult : std::uint8_t { Cancel, Continue };

struct IUserSettingsProvider {
    virtual ~IUserSettingsProvider() = default;

    // The document in the cloud needs at least this version of the game, which may be unknown.
    // Returns at once; the player is told later.
    virtual void ShowIncompatibilityInfo(std::optional<std::string> minCompatibleVersion) = 0;

    // Tells the player that the game is about to quit and must be opened again. Ends when the
    // player closes the view.
    virtual Routine ShowApplicationQuitView() = 0;

    // Asks the player what to do if their account has another player's progress in the cloud.
    // "Continue" replaces the local progress with it.
    virtual Routine ChooseUserSettingsForUserSwitch(Json localPrivateSettings,
                                                    Json remotePrivateSettings,
                                                    EnumeratorResult<LoginPickResult> result) = 0;
};
