// What the synchronisation of the player's document asks of the game's screens.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/json.h"

#include <optional>
#include <string>

enum class LoginPickResult : std::uint8_t { Cancel, Continue };

struct IUserSettingsProvider {
    virtual ~IUserSettingsProvider() = default;

    // The document in the cloud needs at least this version of the game; none: it didn't say which.
    // Returns at once, the player is told later.
    virtual void ShowIncompatibilityInfo(std::optional<std::string> minCompatibleVersion) = 0;

    // Tells that the game ends now and is to be opened again; ends when the player has read it.
    virtual Routine ShowApplicationQuitView() = 0;

    // Whoever has signed in has another player's progress in the cloud. "Continue" takes it in
    // place of what is here.
    virtual Routine ChooseUserSettingsForUserSwitch(Json localPrivateSettings,
                                                    Json remotePrivateSettings,
                                                    EnumeratorResult<LoginPickResult> result) = 0;
};
