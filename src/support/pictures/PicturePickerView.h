// The view in which players choose a picture from this machine. Shows the pictures of a folder with
// their names, the newest first, and its subfolders.
#pragma once
#include "PictureFiles.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

#include <deque>

class Text;
class Texture;
class TextureImage;

namespace support {
// A picture or a folder. Its node is named after the file.
class PictureTile : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetName(const std::string& name);
    void Show(const Bitmap& picture) const;  // cropped to a square
    Event<> Chosen;

private:
    Ref<Text> label_;
    Ref<TextureImage> picture_;  // null for folders
};

class PicturePickerView : public GenericView {
public:
    static constexpr auto path = "UserSupport/PicturePickerView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void ShowFolder(const std::string& path);
    const std::string& Folder() const { return folder_; }

    Event<const std::string&> PictureChosen;  // its full path
    Event<> CloseClicked;

private:
    void ShowMore();
    PictureTile& AddTile(const TemplatePath& tile, const std::string& name);
    Routine LoadPictures();

    Ref<Node> tiles_, upButton_, moreButton_;
    Ref<Text> title_, message_;
    TemplatePath pictureTile_, folderTile_;
    int picturesPerStep_ = 24;

    std::string folder_;
    std::deque<std::string> hiddenPictures_;  // pictures that aren't shown yet
    struct Unread {
        Ref<PictureTile> tile;
        std::string path;
    };
    std::deque<Unread> picturesToLoad_;
    std::vector<Connection> connections_;
    Fiber loading_;
};
}  // namespace support
