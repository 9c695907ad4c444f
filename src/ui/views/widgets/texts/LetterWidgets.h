// Makes letters swell, and bends lines of text. Clips can animate the values.
#pragma once
#include "ui/views/effects/UIBaseWidget.h"

#include <limits>

class Text;

// The base class for making letters swell, together with their outlines and shadows.
class UIScaleLettersWidget : public UIBaseWidget {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

protected:
    // The area of a letter. Spaces have none.
    struct Letter {
        Vector2 min{1, 1}, max;
        bool IsSeen() const { return min.x <= max.x; }
        Vector2 Centre() const { return min + (max - min) / 2; }
        float EdgeShare() const;  // how far its sides move when its corners are pushed by 1
    };
    struct Change {
        float push = 0;   // how far its corners move away from its middle
        float shift = 0;  // how far the whole letter moves to the right
    };
    virtual std::vector<Change> Plan(const std::vector<Letter>& letters) const = 0;

    int AmountOfLetters() const;

    Ref<Text> textField_;
    float amount_ = 0;  // how far the corners of a letter move if its multiplier is 1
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

// The letters at one end swell most, and letters move towards that end to make room.
class UIScaleLettersGradedWidget : public UIScaleLettersWidget {
public:
    void Members(MemberList& m) override;
    static constexpr float notSet = std::numeric_limits<float>::lowest();
    float Multiplier = notSet;  // initialMultiplier_ applies until this is set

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

// Bends a line of text around a circle below it.
struct UIBendWidget : UIBaseWidget {
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;
    float bendAmount = 0;  // the circle's radius
};

// Bends a graphic into an arch, like half a wave.
struct UICurveWidget : UIBaseWidget {
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;
    bool ModifiesWhenDisabled() const override { return true; }
    float height = 0, width = 0;  // width 0: as wide as the graphic
};
