#include "FloorIsLavaAvatarContainer.h"

#include "cloud/profiles/IUserImageWidget.h"
#include "foundation/records/members.h"

#include <algorithm>

void FloorIsLavaAvatarContainer::Members(MemberList& m) {
    m("face", faceTemplate_, "Copied for each avatar, never shown itself");
    m("slots", capacity_, AtLeast(1));
    m("rowLength", rowLength_,
      "Faces in each row; the rows are centred. 0: the owner places the faces");
    m("spacing", spacing_);
    m("isPlayerFirst", isPlayerFirst_,
      "Highlights the first face, so that players find themselves");
}

Node& FloorIsLavaAvatarContainer::GetSlot(std::size_t index) {
    while (faces_.size() <= index)
        faces_.emplace_back(faceTemplate_->Parent()->Add(faceTemplate_->Copy()));
    return *faces_[index];
}

// UpdateAvatars may have been called before, while the node was inactive.
void FloorIsLavaAvatarContainer::Inject(IUserImagesUpdater& imagesUpdater) {
    imagesUpdater_ = &imagesUpdater;
    UpdateUserImages();
}

void FloorIsLavaAvatarContainer::UpdateUserImages() const {
    if (!imagesUpdater_) return;
    for (std::size_t i = 0; i < avatars_.size(); ++i) {
        auto* const picture = userImages_[i]->FindBelow<IUserImageWidget>(Search::All);
        imagesUpdater_->UpdateUserImageWidget({avatars_[i].ImageType, avatars_[i].ImageId, ""},
                                              picture);
        picture->UseAvatarSpecificBackgroundImage();
        picture->ShowDefaultFrame();
        if (isPlayerFirst_ && i == 0) picture->ShowSelectedFrame();
    }
}

void FloorIsLavaAvatarContainer::UpdateAvatars(const std::vector<FloorIsLavaAvatar>& avatars,
                                               int max) {
    const auto count = std::size_t(std::min({int(avatars.size()), max, capacity_}));
    avatars_.assign(avatars.begin(), avatars.begin() + std::ptrdiff_t(count));
    userImages_.clear();
    for (std::size_t i = 0; i < count; ++i) {
        GetSlot(i).SetActive(true);
        userImages_.push_back(faces_[i]);
    }
    for (std::size_t i = count; i < faces_.size(); ++i) faces_[i]->SetActive(false);
    UpdateUserImages();
    if (rowLength_ > 0) ArrangeInRows();
}

// Centres every row, including the last one, which may be shorter.
void FloorIsLavaAvatarContainer::ArrangeInRows() const {
    const int count = int(userImages_.size()), rows = (count + rowLength_ - 1) / rowLength_;
    for (int i = 0; i < count; ++i) {
        const int row = i / rowLength_, inRow = std::min(rowLength_, count - row * rowLength_);
        userImages_[std::size_t(i)]->position = {
            (float(i % rowLength_) - float(inRow - 1) / 2) * spacing_.x,
            (float(rows - 1) / 2 - float(row)) * spacing_.y};
    }
}
