/*
 * Switches a button between two looks and passes an icon id to its texture.
 */
#include "TemporaryLoadoutButton.h"

#include "foundation/records/members.h"
#include "story/rendering/textures/TextureWidget.h"

void TemporaryLoadoutButton::Members(MemberList& m) {
    m("enabledRoot", enabledRoot_);
    m("disabledRoot", disabledRoot_);
    m("textureWidget", textureWidget_);
}

void TemporaryLoadoutButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] { InvokeButtonClicked(); });
}

void TemporaryLoadoutButton::SetButtonEnabled(bool buttonEnabled) {
    // Opposite values, so one root is active at a time: true shows enabledRoot_, false shows
    // disabledRoot_. Both must be set.
    enabledRoot_->SetActive(buttonEnabled);
    disabledRoot_->SetActive(!buttonEnabled);
}

void TemporaryLoadoutButton::SetData(const std::string& iconId) {
    textureWidget_->SetTextureId(iconId);
}
