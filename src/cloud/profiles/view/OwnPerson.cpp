#include "OwnPerson.h"

#include "cloud/accounts/IProfileAccess.h"
#include "engine/node/node.h"

void OwnPerson::OnUpdate() {
    if (!profileAccess_) return;
    const Profile& profile = profileAccess_->GetLocalProfile();
    if (profile.Name == name_ && profile.Avatar.Id == avatar_) return;
    name_ = profile.Name;
    avatar_ = profile.Avatar.Id;
    Owner().Find<PersonRow>()->Show(name_, profile.Avatar);
}
