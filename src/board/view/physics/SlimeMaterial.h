// Slowly changing clouds in slime. Fades between two noise textures, and moves each of them while
// it is invisible.
#pragma once
#include "engine/draw/material.h"
#include "engine/node/component.h"
#include "foundation/random/random.h"
#include "foundation/records/members.h"

NAMED_ENUM(NoiseType, PerlinNoise, FractalNoise, TurbulenceNoise)

struct NoiseSettings {
    int width = 256, height = 256;
    float scale = 2;
    int octaves = 4;
    float lacunarity = 2,    // frequency of each octave, relative to the one before
        persistence = 0.5f;  // amplitude of each octave, likewise
    float turbulencePower = 2;
    float minValue = 0, maxValue = 1;
};

namespace NoiseTextureUtility {
float Perlin(float x, float y);  // about 0 to 1; repeats after 256 steps

SharedTexture GeneratePerlinNoiseTexture(const NoiseSettings& noise, float offset);
SharedTexture GenerateFractalNoiseTexture(const NoiseSettings& noise, float offset);
SharedTexture GenerateTurbulenceNoiseTexture(const NoiseSettings& noise, float offset);
}  // namespace NoiseTextureUtility

class SlimeMaterial : public Component {
public:
    void Members(MemberList& m) override;
    void Init(std::shared_ptr<Material> mat);
    void Tick(float deltaTime);

private:
    SharedTexture MakeNoise();
    Vector2 GetRandomDirection();

    NoiseType type_ = NoiseType::TurbulenceNoise;
    NoiseSettings noise_;
    float randomOffset_ = 0, lerpDuration_ = 2, noiseStrength_ = 0, speed_ = 0;
    Vector2 moveDirection_;

    VellumRandom random_;  // only for effects
    std::shared_ptr<Material> material_;
    float timer_ = 0, lerpDirection_ = 1;
};
