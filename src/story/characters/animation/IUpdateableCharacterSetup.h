// For components of people that must be updated when the body has been rebuilt.
#pragma once

struct IUpdateableCharacterSetup {
    virtual ~IUpdateableCharacterSetup() = default;
    virtual void OnCharacterRebuilt() = 0;
};
