// The picture of a customizable. If it has none, shows the icon of the task in which it was chosen.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <map>
#include <optional>

class Image;
class TextureWidget;
struct ActiveTask;
struct IActiveTaskCollection;
struct ICustomizableVisualizerRegistry;
struct ICustomizablesRegistry;
struct ITaskIconDatabase;
struct Picture;

// Holds the widgets and the ID but loads nothing itself; CustomizableIconController does that when
// the ID changes.
class CustomizableIcon final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    // Raised on each call of SetCustomizableId, even with the same ID, so setting it again
    // requests the texture again.
    Event<CustomizableIcon&> CustomizableIdChanged;

    // All of these get the same texture ID.
    const std::vector<Ref<TextureWidget>>& Icons() const { return icons_; }
    const std::string& CustomizableId() const { return customizableId_; }
    void SetCustomizableId(std::string id);
    // Null if the template has no such image, in which case nothing replaces a texture that isn't
    // loaded.
    Image* TaskIcon() const { return taskIcon_.Get(); }

private:
    std::vector<Ref<TextureWidget>> icons_;
    Ref<Image> taskIcon_;  // only visible if there is no icon; may be null
    std::string customizableId_;
};

// Serves all icons with one object. The databases and registries are only referenced and must
// outlive it.
class CustomizableIconController : ComponentLifecycleHandler<CustomizableIcon> {
public:
    CustomizableIconController(const ITaskIconDatabase& iconDatabase,
                               const ICustomizableVisualizerRegistry& visualizerRegistry,
                               const IActiveTaskCollection& taskCollection,
                               const ICustomizablesRegistry& customizablesRegistry)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          iconDatabase_(iconDatabase),
          visualizerRegistry_(visualizerRegistry),
          taskCollection_(taskCollection),
          customizablesRegistry_(customizablesRegistry) {}

private:
    void InitializeComponent(CustomizableIcon& icon) override;
    // Drops the connections, whose handlers refer to the icon and mustn't run once it's gone.
    void TeardownComponent(CustomizableIcon& icon) override { connections_.erase(&icon); }
    // Gives the category instead of the ID if the ID ends with it, otherwise the ID unchanged.
    std::string TextureIdOf(const std::string& customizableId) const;
    void Load(const CustomizableIcon& icon) const;
    // Empty if the customizable belongs to neither a completed nor an open task.
    std::optional<ActiveTask> FindTask(const std::string& customizableId) const;
    const Picture* PictureOfTask(const CustomizableIcon& icon) const;  // or null

    const ITaskIconDatabase& iconDatabase_;
    const ICustomizableVisualizerRegistry& visualizerRegistry_;
    const IActiveTaskCollection& taskCollection_;
    const ICustomizablesRegistry& customizablesRegistry_;
    // The first connection of each icon is to its ID, the others to its widgets in the order of
    // Icons().
    std::map<const CustomizableIcon*, std::vector<Connection>> connections_;
};
