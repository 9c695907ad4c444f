// A level as code outside the board sees it.
#pragma once
#include "LevelAsset.h"

// Where a level belongs in the story. Empty if it belongs nowhere.
struct ILevelLocationData {
    virtual ~ILevelLocationData() = default;
    virtual const std::string& Identifier() const = 0;
    virtual const std::string& Name() const = 0;
    virtual int Revision() const = 0;
};

struct ILevelProxy {
    virtual ~ILevelProxy() = default;
    virtual const std::string& ContentHash() const = 0;
    virtual int Index() const = 0;
    virtual int HumanNumber() const = 0;  // as the player sees it
    virtual const std::string& LevelAssetName() const = 0;
    virtual std::string LevelType() const = 0;
    virtual std::string Difficulty() const = 0;
    virtual bool HasTutorial() const = 0;
    virtual const ILevelLocationData& LocationData() const = 0;
    virtual std::string DisplayName() const = 0;
    virtual bool IsCompleted() const = 0;
    virtual bool IsValid() const = 0;

    // Null if the asset isn't a T.
    template <class T> const T* GetLevelAsset() const { return dynamic_cast<const T*>(Asset()); }

protected:
    virtual const ILevelAsset* Asset() const = 0;
};
