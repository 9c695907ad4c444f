#include "PicturePickerView.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/texture.h"
#include "foundation/fibers/thread_enumerator.h"
#include "ui/languages/L.h"

#include <filesystem>

namespace support {
// ---------------------------------------------------------------- tiles
void PictureTile::Members(MemberList& m) {
    m("label", label_);
    m("picture", picture_);
}

void PictureTile::Actions(ActionList& a) {
    a("Choose", [this] { Chosen.Raise(); });
}

void PictureTile::SetName(const std::string& name) {
    Owner().name = name;
    label_->Set(name);
}

void PictureTile::Show(const Bitmap& picture) const {
    const float width = float(picture.width), height = float(picture.height),
                side = std::min(width, height);
    picture_->texture = std::make_shared<const Texture>(picture);
    picture_->part = {(1 - side / width) / 2, (1 - side / height) / 2, side / width, side / height};
    picture_->Owner().SetActive(true);
}

// ---------------------------------------------------------------- folders
void PicturePickerView::Members(MemberList& m) {
    m("tiles", tiles_);
    m("upButton", upButton_);
    m("moreButton", moreButton_);
    m("title", title_);
    m("message", message_);
    m("pictureTile", pictureTile_);
    m("folderTile", folderTile_);
    m("picturesAtOnce", picturesPerStep_);
}

void PicturePickerView::Actions(ActionList& a) {
    a("GoUp", [this] { ShowFolder(std::filesystem::path(folder_).parent_path()); });
    a("ShowMore", [this] { ShowMore(); });
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
}

void PicturePickerView::ShowFolder(const std::string& path) {
    folder_ = path;
    const std::filesystem::path whole(path);
    title_->Set(whole.has_filename() ? whole.filename().string() : path);
    upButton_->SetActive(whole.has_relative_path());
    for (Node* const old : tiles_->Children()) old->Destroy();
    connections_.clear();
    picturesToLoad_.clear();
    const auto found = ReadPictureFolder(path);
    const PictureFolder folder = found.value_or(PictureFolder());
    for (const std::string& name : folder.folders)
        connections_.push_back(AddTile(folderTile_, name).Chosen.Connect([this, name] {
            ShowFolder(std::filesystem::path(folder_) / name);
        }));
    hiddenPictures_.assign(folder.pictures.begin(), folder.pictures.end());
    message_->Owner().SetActive(hiddenPictures_.empty());
    message_->Set(found ? L::Get("There are no pictures in this folder.")
                        : L::Get("This folder can't be opened."));
    ShowMore();
}

void PicturePickerView::ShowMore() {
    for (int i = 0; i < picturesPerStep_ && !hiddenPictures_.empty(); ++i) {
        const std::string path = std::filesystem::path(folder_) / hiddenPictures_.front();
        PictureTile& tile = AddTile(pictureTile_, hiddenPictures_.front());
        connections_.push_back(tile.Chosen.Connect([this, path] { PictureChosen.Raise(path); }));
        picturesToLoad_.push_back({tile, path});
        hiddenPictures_.pop_front();
    }
    moreButton_->SetActive(!hiddenPictures_.empty());
    if (loading_.IsTerminated()) loading_.Start(LoadPictures());
}

PictureTile& PicturePickerView::AddTile(const TemplatePath& tile, const std::string& name) {
    PictureTile& added = *tile.Copy(*tiles_)->Find<PictureTile>();
    added.SetName(name);
    return added;
}

// Loads one picture after another, because large photos need much memory while they are read.
Routine PicturePickerView::LoadPictures() {
    constexpr int longestSide = 320;
    while (!picturesToLoad_.empty()) {
        const Unread next = std::move(picturesToLoad_.front());
        picturesToLoad_.pop_front();
        const auto picture = std::make_shared<std::optional<Bitmap>>();
        co_yield ThreadEnumerator().Run(
            [picture, path = next.path] { *picture = ReadPicture(path, longestSide); });
        if (next.tile && *picture) next.tile->Show(**picture);
    }
}
}  // namespace support
