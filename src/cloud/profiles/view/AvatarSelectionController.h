// The tiles of one view, of which one at most is chosen.
#pragma once
#include "ProfileEditView.h"
#include "cloud/accounts/Profile.h"

struct IUserImagesUpdater;

class AvatarSelectionController {
public:
    explicit AvatarSelectionController(IUserImagesUpdater& userImagesUpdater)
        : userImagesUpdater_(userImagesUpdater) {}

    void AddTile(ProfileEditView& view, Avatar avatar);
    void SelectFirst() { SelectOnly(0); }
    void SelectCurrent(const Avatar& avatar);  // nothing if it isn't there any more
    Avatar GetSelectedAvatar() const;          // without an id if there is none

private:
    struct Tile {
        Ref<AvatarSelectorWidget> widget;
        Avatar avatar;
        Connection pressed;
    };
    void SelectOnly(std::size_t number);

    IUserImagesUpdater& userImagesUpdater_;
    std::vector<Tile> tiles_;
};
