#include "FacesSample.h"

#include "cloud/profiles/IUserImageWidget.h"
#include "cloud/profiles/ProfileAvatars.h"
#include "cloud/profiles/UserImageWidget.h"
#include "engine/canvas/scroll_view.h"
#include "engine/node/rectangle.h"
#include "service/People.h"

#include <cmath>

void FacesSample::Members(MemberList& m) {
    m("faces", faces_);
    m("list", list_);
    m("row", row_);
    m("rowHeight", rowHeight_);
}

// Fills one grid for each size. The cells of a grid give the faces their size.
void FacesSample::Inject(IUserImagesUpdater& imagesUpdater) {
    const auto avatars = ProfileAvatars(ProfileAvatarAssetsFactory()).GetAllAvatarSprites();
    for (Node* const size : faces_->Children())
        for (const AvatarSprite* const avatar : avatars) {
            IUserImageWidget& face = InstantiateUserImageWidget(*size);
            imagesUpdater.UpdateUserImageWidget({"game", avatar->id, ""}, &face);
            face.UseAvatarSpecificBackgroundImage();
        }
}

void FacesSample::OnFirstRun() {
    Node& content = list_->Content();
    content.GetRectangle().SetSize({content.GetRectangle().Size().x, rowHeight_ * personCount});
    const float room = list_->Owner().GetRectangle().Size().y;
    rows_.resize(std::size_t(std::ceil(room / rowHeight_)) + 1);
    for (Row& row : rows_) row.widget = row_.Copy(content)->Find<PersonRow>();
    moved_ = list_->Moved.Connect([this](Vector2) { PlaceRows(); });
    PlaceRows();
}

void FacesSample::PlaceRows() {
    const float hidden = rowHeight_ * personCount - list_->Owner().GetRectangle().Size().y;
    const int first = int((1 - list_->ScrollPosition().y) * hidden / rowHeight_);
    const int count = int(rows_.size());
    for (int person = std::max(first, 0); person < std::min(first + count, personCount); ++person)
        ShowPerson(rows_[std::size_t(person % count)], person);
}

void FacesSample::ShowPerson(Row& row, int person) const {
    if (std::exchange(row.person, person) == person) return;
    const Person somebody = PersonAt(std::uint32_t(person));
    row.widget->Show(somebody.name, {.Id = somebody.avatar, .Type = "game"});
    row.widget->Owner().position.y = -rowHeight_ * float(person);
}
