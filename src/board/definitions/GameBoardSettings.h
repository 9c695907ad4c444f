// The settings of the board's systems, in typed blocks. Most are in content/EngineSettings.json.
#pragma once
#include "foundation/records/members.h"

#include <expected>
#include <memory>
#include <typeinfo>
#include <vector>

class PieceDefinitions;

// Each room registers its own: Kinds<SettingsBlock>::Add<StabilitySettings>("Stability").
struct SettingsBlock {
    virtual ~SettingsBlock() = default;
    virtual void Members(MemberList& m) = 0;
    virtual void OnMembersRead() {}

    // The id of the first piece that this block names but that isn't defined, or an empty string.
    virtual std::string FindUndefinedPiece(const PieceDefinitions&) const { return {}; }
};

class GameBoardSettings {
public:
    static std::expected<GameBoardSettings, std::string> Read(std::string_view text);

    // Null if there is no such block.
    template <class T> const T* Get() const { return static_cast<const T*>(Find(typeid(T))); }

    // Throws if there is no such block.
    template <class T> const T& GetRequired() const {
        if (const T* found = Get<T>()) return *found;
        FailMissing(typeid(T));
    }

    // The id of the first undefined piece that any block names, or an empty string.
    std::string FindUndefinedPiece(const PieceDefinitions& definitions) const;

    template <class T> T& Add() {  // for blocks with a file of their own, and for tests
        blocks_.push_back(std::make_unique<T>());
        return static_cast<T&>(*blocks_.back());
    }

private:
    [[noreturn]] static void FailMissing(const std::type_info& type);
    const SettingsBlock* Find(const std::type_info& type) const;

    std::vector<std::unique_ptr<SettingsBlock>> blocks_;
};
