// The burst of a plain piece: shards of what it was made of, in its colour. A second parameter is
// the picture of a piece that still had its full size.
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
