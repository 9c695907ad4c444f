#include "ErrorMessageProvider.h"

#include "ui/languages/L.h"

DialogStrings ErrorMessageProvider::GetNoInternetErrorStrings() const {
    return {L::Get("Error"),
            L::Get("You need to be connected to the internet to edit your profile."),
            L::Get("Okay")};
}

DialogStrings ErrorMessageProvider::GetMissingNameErrorStrings() const {
    return {L::Get("Error"), L::Get("You need to choose a profile name."), L::Get("Okay")};
}

DialogStrings ErrorMessageProvider::GetMissingAvatarErrorStrings() const {
    return {L::Get("Error"), L::Get("You need to choose an avatar."), L::Get("Okay")};
}
