#include "AvatarSelectionController.h"

#include "cloud/profiles/IUserImagesUpdater.h"

#include <algorithm>

void AvatarSelectionController::AddTile(ProfileEditView& view, Avatar avatar) {
    AvatarSelectorWidget& widget = view.AddWidget();
    widget.Owner().name = avatar.Id;
    widget.HideCheckMark();
    userImagesUpdater_.UpdateUserImageWidget({avatar.Type, avatar.Id, ""},
                                             &widget.GetUserImageWidget());
    widget.GetUserImageWidget().UseAvatarSpecificBackgroundImage();
    tiles_.push_back(
        {widget, std::move(avatar),
         widget.Pressed.Connect([this, number = tiles_.size()] { SelectIndex(number); })});
}

void AvatarSelectionController::SelectIndex(std::size_t number) {
    for (std::size_t i = 0; i < tiles_.size(); ++i)
        i == number ? tiles_[i].widget->Select() : tiles_[i].widget->Deselect();
}

void AvatarSelectionController::SelectCurrent(const Avatar& avatar) {
    const auto tile = std::ranges::find_if(tiles_, [&](const Tile& one) {
        return one.avatar.Id == avatar.Id && one.avatar.Type == avatar.Type;
    });
    SelectIndex(std::size_t(tile - tiles_.begin()));
    if (tile != tiles_.end()) tile->widget->ShowCheckMark();
}

Avatar AvatarSelectionController::GetSelectedAvatar() const {
    const auto tile =
        std::ranges::find_if(tiles_, [](const Tile& one) { return one.widget->IsSelected(); });
    return tile == tiles_.end() ? Avatar() : tile->avatar;
}
