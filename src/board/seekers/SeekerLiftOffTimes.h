// How long seekers rise before they can steer and hit.
#pragma once
#include "SeekerPropellerMovementState.h"

struct SeekerSettings;

// Reads the distance from the shared state at each call, so the result depends on when it's asked
// for.
class DistanceBasedLiftOffTimeGetter final : public ILiftOffTimeGetter {
public:
    using State = std::shared_ptr<const SeekerPropellerMovementState>;

    DistanceBasedLiftOffTimeGetter(const SeekerSettings& seekerSettings, State state,
                                   float extraLiftOffTime)
        : seekerSettings_(seekerSettings),
          state_(std::move(state)),
          extraLiftOffTime_(extraLiftOffTime) {}

    float ExtraLiftOffTime() const override { return extraLiftOffTime_; }
    float GetLiftOffTime() const override;

private:
    // Only a reference, so the settings must outlive this object.
    const SeekerSettings& seekerSettings_;
    const State state_;
    const float extraLiftOffTime_;
};

// Seekers that one magic sets off take off one after another.
class DetonatedByMagicLiftOffTimeGetter final : public ILiftOffTimeGetter {
public:
    DetonatedByMagicLiftOffTimeGetter(const SeekerSettings& seekerSettings, const Piece& piece)
        : seekerSettings_(seekerSettings), piece_(piece) {}

    // Zero for a piece without a DetonatedByMagicState, which then rises for just the base time.
    float ExtraLiftOffTime() const override;
    float GetLiftOffTime() const override;

private:
    const SeekerSettings& seekerSettings_;
    // Not owned. The piece must outlive this object, because its state is read at each call.
    const Piece& piece_;
};
