#include "PersonRow.h"

#include "IUserImageWidget.h"
#include "NameToShow.h"
#include "engine/canvas/text.h"

void PersonRow::Members(MemberList& m) {
    m("face", face_);
    m("name", name_);
}

// Show may have been called before the node was active.
void PersonRow::Inject(IUserImagesUpdater& imagesUpdater) {
    imagesUpdater_ = &imagesUpdater;
    if (!picture_.ImageType.empty()) ShowFace();
}

void PersonRow::Show(const std::string& name, const Avatar& avatar) {
    name_->Set(NameToShow(name));
    picture_ = {avatar.Type, avatar.Id, avatar.GetAvatarFeatures<AvatarFeatures>().Frame};
    if (imagesUpdater_) ShowFace();
}

void PersonRow::ShowFace() const {
    imagesUpdater_->UpdateUserImageWidget(picture_, face_.Get());
    face_->UseAvatarSpecificBackgroundImage();
}
