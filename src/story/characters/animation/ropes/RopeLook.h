// Everything that swings from people, for Looks.Switch and Looks.Print.
#pragma once
#include "story/rendering/looks/ILooks.h"

class RopeLook final : public ILook {
public:
    explicit RopeLook(ILooks& looks) { looks.Add(*this); }

    std::string Name() const override { return "ropes"; }
    void Switch(bool on) override;
    std::vector<std::string> Describe() const override;
};
