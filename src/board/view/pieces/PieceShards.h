// The burst of a normal piece into shards of its colour. If there is a second parameter, it's the
// piece's picture, which shrinks at the same time.
#pragma once
#include "board/view/board/BoardEffect.h"
#include "board/view/board/ColourPictures.h"

class Particles;
class Sprite;

class PieceShards : public BoardEffect {
public:
    void Members(MemberList& m) override;

protected:
    Routine AnimationLogic(EffectParameters parameters) override;

private:
    Ref<Particles> shards_;
    Ref<Sprite> piece_;
    ColourPictures pictures_;
};
