/*
 * Keeps one record in memory and saves it whole. Every change builds a complete new record and
 * goes through Store, so the user and the session's validity are always written together.
 */
#include "GoogleSigninStorage.h"

#include "foundation/text/strings.h"

// Most refreshes bring nothing new, so there is nothing to write.
void GoogleSigninStorage::Store(StorageObject changed) {
    if (changed == stored_) return;
    stored_ = std::move(changed);
    slot_.Save(stored_);
}

void GoogleSigninStorage::SetUser(GoogleUser user) {
    Store({std::move(user), stored_.SessionValidity});
}

void GoogleSigninStorage::SetSessionValidity(bool isValid) {
    Store({stored_.CurrentUser, isValid});
}

void GoogleSigninStorage::UpdateUser(const GoogleUser& user) {
    if (!stored_.CurrentUser) return;
    GoogleUser merged = *stored_.CurrentUser;
    // A blank text never erases a stored one. A new text member of GoogleUser must be added here,
    // or refreshes won't update it.
    for (std::string GoogleUser::* const text :
         {&GoogleUser::Email, &GoogleUser::Id, &GoogleUser::AccessToken, &GoogleUser::DisplayName,
          &GoogleUser::FirstName, &GoogleUser::LastName, &GoogleUser::PictureUrl})
        if (!Trim(user.*text).empty()) merged.*text = user.*text;
    SetUser(std::move(merged));
}
