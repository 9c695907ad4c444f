#pragma once
#include "TextureWidget.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"

#include <map>

struct ITextureLoader;

// Loads the textures of all TextureWidgets.
class TextureWidgetController : ComponentLifecycleHandler<TextureWidget> {
public:
    explicit TextureWidgetController(ITextureLoader& textureLoader)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          textureLoader_(textureLoader) {}

private:
    struct Loader {
        Connection textureIdChanged;
        Fiber fiber;
    };
    void InitializeComponent(TextureWidget& widget) override;
    void TeardownComponent(TextureWidget& widget) override { loaders_.erase(&widget); }
    void StartLoading(TextureWidget& widget);
    static Routine Load(ITextureLoader* textureLoader, Ref<TextureWidget> widget);

    ITextureLoader& textureLoader_;
    std::map<const TextureWidget*, Loader> loaders_;
};
