#pragma once
#include "ILooks.h"

class Commands;

class Looks final : public ILooks {
public:
    explicit Looks(Commands& commands);
    void Add(ILook& look) override { looks_.push_back(&look); }

private:
    void Switch(const std::string& name, bool on) const;
    std::vector<std::string> Names() const;

    Commands& commands_;
    std::vector<ILook*> looks_;
};
