// Lets developers win or lose a level at once.
#pragma once

// Through this interface, cheats can be read and cleared. Setting them needs the LevelCheating
// class itself.
struct ILevelCheating {
    virtual ~ILevelCheating() = default;
    virtual bool CheatCompleted() const = 0;
    virtual bool CheatFailed() const = 0;
    virtual bool HasCheated() const = 0;
    virtual void Reset() = 0;
};

class LevelCheating : public ILevelCheating {
public:
    void Complete() { completed_ = true; }
    void Fail() { failed_ = true; }

    bool CheatCompleted() const override { return completed_; }
    bool CheatFailed() const override { return failed_; }
    bool HasCheated() const override { return completed_ || failed_; }
    // Complete and Fail don't clear each other's flag, so both can be set at once. A flag stays
    // set until this call, which clears both.
    void Reset() override { completed_ = failed_ = false; }

private:
    bool completed_ = false, failed_ = false;
};
