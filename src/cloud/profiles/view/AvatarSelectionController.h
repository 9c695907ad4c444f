// Handles the tiles in one view. At most one of them is selected.
#pragma once
#include "ProfileEditView.h"
#include "cloud/accounts/Profile.h"

struct IUserImagesUpdater;

class AvatarSelectionController {
public:
    explicit AvatarSelectionController(IUserImagesUpdater& userImagesUpdater)
        : userImagesUpdater_(userImagesUpdater) {}

    void AddTile(ProfileEditView& view, Avatar avatar);
    void SelectFirst() { SelectIndex(0); }
    void SelectCurrent(const Avatar& avatar);  // selects none if there is no such tile any more
    Avatar GetSelectedAvatar() const;          // without an id if none is selected

private:
    struct Tile {
        Ref<AvatarSelectorWidget> widget;
        Avatar avatar;
        Connection pressed;
    };
    void SelectIndex(std::size_t number);

    IUserImagesUpdater& userImagesUpdater_;
    std::vector<Tile> tiles_;
};
