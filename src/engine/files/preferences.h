// Small values that the program keeps from one run to the next: texts, whole numbers and numbers by
// key. They are written when somebody saves them, all at once.
#pragma once
#include "foundation/records/json.h"

#include <expected>

class Preferences {
public:
    // A missing file holds none. A damaged one is put aside, under its name and ".damaged".
    static std::expected<Preferences, std::string> Open(std::string file);

    // What is missing, or of another type, is what the caller says otherwise.
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    int Whole(std::string_view key, int otherwise = 0) const;
    float Number(std::string_view key, float otherwise = 0) const;
    bool Has(std::string_view key) const;

    void SetText(std::string_view key, std::string text) { Set(key, std::move(text)); }
    void SetWhole(std::string_view key, int whole) { Set(key, whole); }
    void SetNumber(std::string_view key, float number) { Set(key, number); }
    void Delete(std::string_view key);

    bool Changed() const { return changed_; }  // since it was saved
    std::expected<void, std::string> Save();

private:
    explicit Preferences(std::string file) : file_(std::move(file)) {}
    const Json* Find(std::string_view key, Json::Kind kind) const;
    void Set(std::string_view key, Json value);

    std::string file_;
    Json values_ = Json::Table({});
    bool changed_ = false;
};
