// Shows an ability of a cloth, on top of the cloth. Its animations are clips of the ClipPlayer on
// the same node.
#pragma once
#include "engine/node/node.h"

class ClipPlayer;
class Sprite;
class Text;

namespace tiles {
class TileController;

class BaseFxAnimationView : public Component {
public:
    virtual void Execute(const TileController& tile) = 0;
    virtual void UpdateView(const TileController& tile) { MatchBrightness(tile); }
    virtual bool IsVisible(const TileController&) const { return true; }

protected:
    void MatchBrightness(const TileController& tile);
    void PlayAnimation(const std::string& clip) const;

private:
    std::vector<Ref<Sprite>> sprites_;
    float brightness_ = -1;
};

// Starch, in stages: it cracks a little more each time that other cloths are taken.
class FrozenFxAnimationView final : public BaseFxAnimationView {
public:
    void Members(MemberList& m) override;
    void Execute(const TileController& tile) override;
    void UpdateView(const TileController& tile) override;

    // The index of the picture to show. The number of pictures means none: the cloth is soft.
    static int StageFor(int counter, int countUnlockFrozen, int pictures);

private:
    int StageOf(const TileController& tile) const;

    std::vector<Ref<Node>> listSprite_;
};

// A string that falls off when the cloth's lock opens.
class ChainFxAnimationView final : public BaseFxAnimationView {
public:
    void Members(MemberList& m) override;
    void Execute(const TileController&) override {}  // the cloth hops, that's enough
    void UpdateView(const TileController& tile) override;

private:
    Ref<Node> fullChain_;
    bool isTied_ = true;
};

// Shows how many cloths are left in a drawer.
class GeneratorFxAnimationView final : public BaseFxAnimationView {
public:
    void Members(MemberList& m) override;
    void Execute(const TileController& tile) override;
    void UpdateView(const TileController& tile) override;

private:
    Ref<Text> textMesh_;
    int shown_ = -1;
};

// Three stitches between two cloths, shown by one of the pair. When they come apart, both keep an
// end of the thread for a moment.
class GluedFxAnimationView final : public BaseFxAnimationView {
public:
    void Members(MemberList& m) override;
    void Execute(const TileController& tile) override;
    void UpdateView(const TileController& tile) override;

private:
    Ref<Node> glueSprite_, thread_;
};

// Golden cloths only shine.
class GoldFxAnimationView final : public BaseFxAnimationView {
public:
    void Execute(const TileController&) override {}
    bool IsVisible(const TileController& tile) const override;
};
}  // namespace tiles
