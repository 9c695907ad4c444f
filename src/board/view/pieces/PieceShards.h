// The burst of a normal piece into shards of its colour. If the piece still had its full size, its
// picture is the second parameter.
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
