// Letters that swell, and lines that bend. Their numbers are for clips to change.
#pragma once
#include "ui/views/effects/UIBaseWidget.h"

#include <limits>

class Text;

// What swells letters, together with their outlines and shadows.
class UIScaleLettersWidget : public UIBaseWidget {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

protected:
    // Where a letter stands. Blanks stand nowhere.
    struct Letter {
        Vector2 min{1, 1}, max;
        bool IsSeen() const { return min.x <= max.x; }
        Vector2 Centre() const { return min + (max - min) / 2; }
        float EdgeShare() const;  // by how much its sides move when its corners are pushed by 1
    };
    struct Change {
        float push = 0;   // of its corners, away from its middle
        float shift = 0;  // of all of it, to the right
    };
    virtual std::vector<Change> Plan(const std::vector<Letter>& letters) const = 0;

    int AmountOfLetters() const;

    Ref<Text> textField_;
    float amount_ = 0;  // units for each one of the multiplier
};

class UIScaleLettersByIndexWidget : public UIScaleLettersWidget {
public:
    void Members(MemberList& m) override;

    using UIScaleLettersWidget::AmountOfLetters;
    void ScaleLetterAtIndex(int index);
    void StopScalingLetterAtIndex(int index);
    void Clear() { scaleLetterIndexes_.clear(); }

    using Indexes = std::vector<int>;
    float CalculateScaleMultiplier(int index, const Indexes& scaledLetterIndexes,
                                   const Indexes& neighbourIndexes) const;
    const Indexes& ScaledLetters() const { return scaleLetterIndexes_; }

    float Multiplier = 0;

private:
    std::vector<Change> Plan(const std::vector<Letter>& letters) const override;

    Indexes scaleLetterIndexes_;
    bool reverseScaleNeighbours_ = false;
    float neighbourScaleWeight_ = 0;
};

// The letters at one end swell most. They make room for each other towards that end.
class UIScaleLettersGradedWidget : public UIScaleLettersWidget {
public:
    void Members(MemberList& m) override;
    static constexpr float notSet = std::numeric_limits<float>::lowest();
    float Multiplier = notSet;  // until then the initial one counts

protected:
    float Strength() const { return Multiplier > notSet ? Multiplier : initialMultiplier_; }
    float initialMultiplier_ = 0;
};

class UIScaleLettersFromLeftWidget : public UIScaleLettersGradedWidget {
    std::vector<Change> Plan(const std::vector<Letter>& letters) const override;
};

class UIScaleLettersFromRightWidget : public UIScaleLettersGradedWidget {
    std::vector<Change> Plan(const std::vector<Letter>& letters) const override;
};

// Bends a line around a circle below it.
struct UIBendWidget : UIBaseWidget {
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;
    float bendAmount = 0;  // its radius
};

// Arches a graphic like half a wave.
struct UICurveWidget : UIBaseWidget {
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;
    bool ModifiesWhenOff() const override { return true; }
    float height = 0, width = 0;  // 0: as wide as the graphic
};
