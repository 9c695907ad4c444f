// Small values that the program keeps from one run to the next: texts, whole numbers and numbers by
// key. They reach the disk all at once, or not at all.
#pragma once
#include "foundation/records/json.h"

#include <expected>
#include <memory>

class Preferences {
public:
    // From the newest whole save. None is there: there are no values. One is there and can't be
    // used: an error, and it stays as it is.
    static std::expected<Preferences, std::string> Open(std::string path);
    bool HasLostAll() const;  // saves were there, but all of them damaged

    // What is missing, or of another type, is what the caller says otherwise.
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    int Whole(std::string_view key, int otherwise = 0) const;
    float Number(std::string_view key, float otherwise = 0) const;
    bool Has(std::string_view key) const { return values_.Find(key); }
    const Json& All() const { return values_; }  // a table

    void SetText(std::string_view key, std::string text) { Set(key, std::move(text)); }
    void SetWhole(std::string_view key, int whole) { Set(key, whole); }
    void SetNumber(std::string_view key, float number) { Set(key, number); }
    void Delete(std::string_view key);

    // A mark of the secret that signs texts in here; empty as long as there is none.
    const std::string& Secret() const { return secret_; }
    void SetSecret(std::string mark) { secret_ = std::move(mark); }

    bool Changed() const;                     // something isn't on the disk yet
    std::expected<void, std::string> Save();  // waits for the disk

    // Without waiting: a worker writes the values of now. While one is being written, the next one
    // waits, and only the last of those that wait is written.
    void StartSave();
    bool NeedsSave() const;  // something isn't on the disk, nor on its way there
    // Somebody has done something that must not be lost: the next save counts. Any other gives way
    // to what was done on another machine, if a program keeps its folder and this one alike.
    void NoteDeed() { hasDeed_ = changed_ = true; }

    // Saves are counted as they are started. One that was written covers all before it.
    struct Progress {
        int finished = 0, written = 0;  // the last ones
        bool hasGivenWay = false;       // the last one, to what was done on another machine
        std::string error;              // of the last one that failed
    };
    int Started() const { return started_; }
    Progress GetProgress() const;

    // The next save takes the place of all that the disk has of older ones.
    void ForgetOlderSaves() { forgetsOlder_ = changed_ = true; }

    // Copies the newest save to a name of its own, before something in it is thrown away.
    std::expected<void, std::string> KeepCopy() const;

private:
    struct Writer;
    explicit Preferences(std::shared_ptr<Writer> writer) : writer_(std::move(writer)) {}

    const Json* Find(std::string_view key, Json::Kind kind) const;
    void Set(std::string_view key, Json value);
    void HandOver();

    std::shared_ptr<Writer> writer_;  // the worker has it too
    Json values_;
    std::string secret_;
    bool changed_ = false;  // since the last save was started
    bool forgetsOlder_ = false;
    bool hasDeed_ = true;  // whoever starts the game is there
    int started_ = 0;
};
