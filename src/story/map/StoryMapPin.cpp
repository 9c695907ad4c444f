/*
 * Switches the child nodes of a map pin to show whether its episode is selected or locked. The
 * nodes are bound in Members and used without checks, so they must be bound before a setter is
 * called.
 */
#include "StoryMapPin.h"

#include "foundation/records/members.h"
#include "story/episodes/view/DesaturatedImage.h"

void StoryMapPin::Members(MemberList& m) {
    m("iconWidget", iconWidget_);
    m("iconImage", iconImage_);
    m("selectedFrame", selectedFrame_);
    m("unselectedFrame", unselectedFrame_);
    m("selectedIcon", selectedIcon_);
    m("completedIcon", completedIcon_);
    m("lockedIcon", lockedIcon_);
    m("selectedScale", selectedScale_);
    m("rootTransform", rootTransform_);
    m("desaturationLevel", desaturationLevel_);
    m("silhouetteMask", silhouetteMask_);
    m("notificationBubble", notificationBubble_);
    m("button", button_);
}

void StoryMapPin::SetSelected(bool selected) {
    unselectedFrame_->SetActive(!selected);
    selectedFrame_->SetActive(selected);
    selectedIcon_->SetActive(selected);
    if (selected) rootTransform_->scale = {selectedScale_, selectedScale_, selectedScale_};
}

// The mask is considered only for a locked pin: (true, false) greys the icon, (true, true) also
// turns on the silhouette mask, and (false, true) just hides the lock.
void StoryMapPin::SetLocked(bool locked, bool masked) {
    lockedIcon_->SetActive(locked);
    if (!locked) return;
    iconImage_->SetDesaturation(desaturationLevel_);
    silhouetteMask_->SetActive(masked);
}
