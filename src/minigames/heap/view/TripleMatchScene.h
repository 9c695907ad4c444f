// The open trunk from above, with the shelf. Shows the state of a TripleMatchGameBoard, and sets
// where its compartments are, because that depends on the window.
#pragma once
#include "IconGenerator.h"
#include "PieceView.h"
#include "PlayedHeap.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/rect.h"

#include <map>

class Camera;
class Sprite;
class IEffect;
struct IEffectController;

namespace heap {
class TripleMatchScene final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    void Show(PlayedHeap& played, IEffectController& effects);
    IconGenerator& Icons() const { return *icons_; }
    // Room for texts, where there is nothing to tap. In units of canvases, from the middle of the
    // window.
    const Rect& TextArea() const { return textArea_; }

    // Convert coordinates between the rules and the scene.
    Vector3 ToScene(Vector3 place) const;
    Vector3 ToRules(Vector3 place) const;
    // The line of sight through a pixel of the window, in the coordinates of the rules.
    Ray RayThrough(const Camera& camera, Vector2 screen) const;

private:
    void AddPiece(const TripleMatchPiece& piece);
    void Fit();
    void PlaceBelowEachOther(const Rect& safe);
    void PlaceSideBySide(const Rect& safe);
    void PlaceTrunk(const Rect& room);
    void PlaceCompartments();
    void ShowBorder();
    void Play(const Ref<IEffect>& effect, Vector3 place) const;
    void PlaySoundOf(const TripleMatchPiece& piece);
    Routine PulseLowSpaceMarker();

    Ref<Camera> lens_;
    Ref<Node> stage_, world_, shelf_, drawer_, drawerBeside_, sounds_;
    Ref<PieceView> border_;  // around the thing under the finger
    Ref<Sprite> lowSpaceMarker_;
    Ref<IEffect> tapEffect_, collectionEffect_;
    Ref<IconGenerator> icons_;
    TemplatePath piece_;
    Curve lowSpaceOpacity_;
    Vector2 trunk_{1080, 1280};  // size of its picture
    // Room for the goals at the top (see Goals in TripleMatchGameView.json), and for the shelf.
    float goals_ = 330, shelfHeight_ = 190;
    Vector2 wordsBelow_{1032, 160}, wordsBeside_{780, 300};  // room for texts
    float leastBeside_ = 480;                // least space beside the trunk in wide windows
    float spacing_ = 148, pieceSize_ = 118;  // of the shelf's compartments

    PlayedHeap* played_ = nullptr;
    IEffectController* effects_ = nullptr;
    std::map<const TripleMatchPiece*, Ref<PieceView>> shown_;
    std::vector<Connection> connections_;
    Vector2 fittedScreenSize_;
    Rect fittedSafeArea_, textArea_;
    float scale_ = 1;  // of the stage
    Fiber lowSpaceFiber_;
};
}  // namespace heap
