#include "SlimeMaterial.h"

#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "foundation/random/noise.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- noise
// Interpolates smoothly between random slopes at the corners of a grid.
float NoiseTextureUtility::Perlin(float x, float y) {
    constexpr unsigned period = 256;
    const float left = std::floor(x), low = std::floor(y);
    const auto slope = [&](int column, int row) {
        const unsigned place =
            (unsigned(int(left) + column) % period) + period * (unsigned(int(low) + row) % period);
        const float angle =
            float(NoiseRNGMath::GetDoubleFromUint(NoiseRNGMath::Value(place, 3))) * 6.2831853f;
        return cosf(angle) * (x - left - float(column)) + sinf(angle) * (y - low - float(row));
    };
    const auto soft = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    const float across = soft(x - left), up = soft(y - low);
    const float value = std::lerp(std::lerp(slope(0, 0), slope(1, 0), across),
                                  std::lerp(slope(0, 1), slope(1, 1), across), up);
    return 0.5f + value * 0.7071f;
}

static float Sample(const NoiseSettings& noise, float x, float y, float frequency) {
    return std::clamp(
        NoiseTextureUtility::Perlin(x / noise.scale * frequency, y / noise.scale * frequency),
        noise.minValue, noise.maxValue);
}

static float SumOctaves(const NoiseSettings& noise, float x, float y) {
    float total = 0, amplitude = 1, frequency = 1;
    for (int octave = 0; octave < noise.octaves; ++octave) {
        total += amplitude * Sample(noise, x, y, frequency);
        amplitude *= noise.persistence;
        frequency *= noise.lacunarity;
    }
    return total;
}

template <class Value>
static SharedTexture MakeGrey(const NoiseSettings& noise, float offset, Value value) {
    Bitmap image(noise.width, noise.height);
    for (int y = 0; y < noise.height; ++y)
        for (int x = 0; x < noise.width; ++x) {
            const float grey = std::clamp(value(float(x) + offset, float(y) + offset), 0.0f, 1.0f);
            image.At(x, y) = std::uint32_t(grey * 255) * 0x010101u | 0xFF000000u;
        }
    return std::make_shared<const Texture>(image);
}

SharedTexture NoiseTextureUtility::GeneratePerlinNoiseTexture(const NoiseSettings& noise,
                                                              float offset) {
    return MakeGrey(noise, offset, [&](float x, float y) { return Sample(noise, x, y, 1); });
}

SharedTexture NoiseTextureUtility::GenerateFractalNoiseTexture(const NoiseSettings& noise,
                                                               float offset) {
    return MakeGrey(noise, offset, [&](float x, float y) { return SumOctaves(noise, x, y); });
}

SharedTexture NoiseTextureUtility::GenerateTurbulenceNoiseTexture(const NoiseSettings& noise,
                                                                  float offset) {
    return MakeGrey(noise, offset, [&](float x, float y) {
        return powf(SumOctaves(noise, x, y), noise.turbulencePower);
    });
}

// ---------------------------------------------------------------- material
void SlimeMaterial::Members(MemberList& m) {
    m("type", type_);
    m("width", noise_.width, Between(1, 1024));
    m("height", noise_.height, Between(1, 1024));
    m("scale", noise_.scale, AtLeast(0.01));
    m("octaves", noise_.octaves, Between(1, 10));
    m("lacunarity", noise_.lacunarity);
    m("persistence", noise_.persistence);
    m("turbulencePower", noise_.turbulencePower);
    m("randomOffset", randomOffset_);
    m("minValue", noise_.minValue);
    m("maxValue", noise_.maxValue);
    m("lerpDuration", lerpDuration_, AtLeast(0.01));
    m("noiseStrength", noiseStrength_);
    m("moveDirection", moveDirection_);
    m("speed", speed_);
}

SharedTexture SlimeMaterial::MakeNoise() {
    const float offset = random_.RangeFloat(-randomOffset_, randomOffset_);
    switch (type_) {
        case NoiseType::PerlinNoise:
            return NoiseTextureUtility::GeneratePerlinNoiseTexture(noise_, offset);
        case NoiseType::FractalNoise:
            return NoiseTextureUtility::GenerateFractalNoiseTexture(noise_, offset);
        case NoiseType::TurbulenceNoise: break;
    }
    return NoiseTextureUtility::GenerateTurbulenceNoiseTexture(noise_, offset);
}

void SlimeMaterial::Init(std::shared_ptr<Material> mat) {
    material_ = std::move(mat);
    material_->Set("_NoiseTexOne", MakeNoise());
    material_->Set("_NoiseTexTwo", MakeNoise());
}

Vector2 SlimeMaterial::GetRandomDirection() {
    const float x = random_.RangeFloat(-1, 1);
    return {x, random_.RangeFloat(-1, 1)};
}

void SlimeMaterial::Tick(float deltaTime) {
    if (!material_) return;
    timer_ += lerpDirection_ * deltaTime;
    material_->Set("_NoiseLerpFactor", std::clamp(timer_, 0.0f, lerpDuration_) / lerpDuration_);
    if (timer_ >= lerpDuration_) {
        lerpDirection_ = -1;
        material_->Set("_NoiseOffsetOne", GetRandomDirection());
    } else if (timer_ <= 0) {
        lerpDirection_ = 1;
        material_->Set("_NoiseOffsetTwo", GetRandomDirection());
    }
    material_->Set("_NoiseStrength", noiseStrength_);
    material_->Set("_Speed", speed_);
    material_->Set("_MoveDirection", moveDirection_);
}
