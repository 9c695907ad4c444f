// A picture that the player can choose.
#pragma once
#include "cloud/profiles/IUserImageWidget.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class AvatarSelectorWidget : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    bool IsSelected() const { return isSelected_; }
    void Select();  // doesn't deselect the others
    void Deselect();
    void ShowCheckMark() const { checkMark_->SetActive(true); }  // for the player's current picture
    void HideCheckMark() const { checkMark_->SetActive(false); }
    IUserImageWidget& GetUserImageWidget() const { return *userImageWidget_; }

    Event<> Pressed;

private:
    Ref<Node> checkMark_;
    Ref<IUserImageWidget> userImageWidget_;
    bool isSelected_ = false;
};
