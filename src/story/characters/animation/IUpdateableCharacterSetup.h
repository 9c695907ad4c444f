// For components of people that depend on a body which has been built anew.
#pragma once

struct IUpdateableCharacterSetup {
    virtual ~IUpdateableCharacterSetup() = default;
    virtual void OnCharacterRebuilt() = 0;
};
