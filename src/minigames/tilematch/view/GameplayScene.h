// The cutting table from above, with all cloths of a level and the tray.
#pragma once
#include "ObjectPoolManager.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <optional>

class Camera;
class ClipPlayer;

namespace tiles {
class TileView;
struct PlayedTiles;

// The tray, with seven places, or eight with the booster.
class TileCollectorView final : public Component {
public:
    void Members(MemberList& m) override;
    void Show(PlayedTiles& played);
    void OnUpdate() override;

private:
    Ref<Node> tileCollector7_, tileCollector8_;
    Ref<ClipPlayer> animator_;  // plays "expand" for the eighth place; may be null
    Ref<ClipPlayer> softness_;  // plays "dip" when cloths are taken
    PlayedTiles* played_ = nullptr;
    Connection collected_;
};

class GameplayScene final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void Show(std::shared_ptr<PlayedTiles> played);

    ObjectPoolManager* Pool() { return pool_ ? &*pool_ : nullptr; }  // null before Show()

private:
    void InitDataAssets();
    void FitCamera();

    Ref<Camera> cameraPlacement_;
    Ref<Node> gameContent_;
    Ref<TileCollectorView> tray_;
    TemplatePath tile_;
    std::map<std::string, TemplatePath> templateObjects_;
    std::map<std::string, const Picture*> sprites_;
    std::map<std::string, SoundEffect> soundClips_;
    Music music_;
    std::shared_ptr<PlayedTiles> played_;
    std::optional<ObjectPoolManager> pool_;
    std::vector<TileView*> views_;  // below the content; they live as long as this
};
}  // namespace tiles
