// What lies on the desk: each letter, and what came with it. Each kind has a template, is rendered
// once and goes with the next build of the list.
#pragma once
#include "foundation/fibers/routine.h"
#include "support/talk/Message.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/widgets/TextureQuads.h"

#include <map>

class UISprite;
struct IUrlCacher;

namespace support {
// An entry takes the height that its text needs.
class TextEntry : public Component {
public:
    void Members(MemberList& m) override;

protected:
    float SetText(std::string text, float width) const;  // gives its height
    void SetHeight(float height) const;

    Ref<UILabel> messageLabel_;
    float verticalMarginValue_ = 0;  // around the texts
};

class GreetingMessageRenderer : public TextEntry {
public:
    void GreetUser(const std::string& name, float renderWidth) const;
};

// Between what was written and its translation.
class Toggle : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetIsOn(bool isOn);
    Event<bool> Toggled;

private:
    Ref<Node> onImage_, offImage_;
    bool isOn_ = false;
};

// A gift lies with the letter, or has been taken.
class MessageAttachmentRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const std::vector<Attachment>& attachments);
    Event<> AttachmentClicked;

private:
    Ref<Node> gift_, checkmark_;
    bool canBeClaimed_ = false;
};

class MessageRenderer : public TextEntry {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const Message& message, float renderWidth, bool useAutoTranslatedField);

    Event<const Message&> Clicked;
    Event<bool> Toggled;
    Event<> AttachmentClicked;

private:
    float ShowSwitch(bool isOn);  // gives its height

    Message message_;
    Ref<UILabel> dateLabel_;
    Ref<Toggle> translateButton_;                         // only on letters of the desk
    Ref<MessageAttachmentRenderer> attachmentsRenderer_;  // the same
    Connection toggled_, attachmentClicked_;
};

// Pictures that are there already, by their addresses: they outlive the entries that show them.
using LoadedImages = std::shared_ptr<std::map<std::string, std::shared_ptr<const Texture>>>;

class ImageMessageRenderer : public Component {
public:
    static constexpr float MARGIN_WIDTH = 25;

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const Message& message, const FileAttachment& image, float renderWidth,
                std::shared_ptr<IUrlCacher> cacher, LoadedImages loaded);
    Event<> Selected;

private:
    static Routine Load(Ref<ImageMessageRenderer> entry, std::string url,
                        std::shared_ptr<IUrlCacher> cacher, LoadedImages loaded);
    void Assign(std::shared_ptr<const Texture> image) const;

    Ref<UITextureQuad> imageQuad_;
    Ref<Node> loadingIndicator_;
    Ref<UILabel> dateLabel_;
    float renderWidth_ = 0;
    bool isFromPlayer_ = false;
};

class FileMessageRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const FileAttachment& file) const;
    Event<> Selected;

private:
    Ref<UISprite> iconRenderer_;
    Ref<UILabel> nameLabel_;
};

class BackupMessageRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Render(const Backup& backup) const;
    Event<> Selected;

private:
    Ref<Node> pendingPivot_, appliedPivot_, dismissedPivot_;
    Ref<UILabel> dateLabel_;
};
}  // namespace support
