#include "LetterWidgets.h"

#include "engine/canvas/text.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "ui/views/effects/LetterQuads.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

namespace {
constexpr float noLength = 0.00001f;

Vector2 Direction(Vector2 way) {
    const float length = Length(way);
    return length <= noLength ? Vector2() : way / length;
}
}  // namespace

// ---------------------------------------------------------------- letters that swell
void UIScaleLettersWidget::Members(MemberList& m) {
    m("text", textField_);
    m("amount", amount_);
}

int UIScaleLettersWidget::AmountOfLetters() const {
    const auto lines = textField_ ? textField_->GetLaidOutText() : nullptr;
    return lines ? lines->LetterCount() : 0;
}

float UIScaleLettersWidget::Letter::EdgeShare() const { return Direction(max - Centre()).x; }

void UIScaleLettersWidget::Modify(std::vector<Vertex>& corners) {
    const auto count = std::size_t(AmountOfLetters());
    if (count == 0) return;
    std::vector<Letter> letters(count);
    const LetterQuads quads(Owner());
    const auto letterOf = [&](std::size_t corner) {
        return std::min(std::size_t(quads.LetterOf(corner / 4)), count - 1);
    };
    for (std::size_t i = 0; i < corners.size(); ++i) {
        if (quads.IsBehind(i / 4)) continue;
        Letter& letter = letters[letterOf(i)];
        const Vector2 place{corners[i].x, corners[i].y};
        if (!letter.IsSeen()) letter = {place, place};
        letter.min = {std::min(letter.min.x, place.x), std::min(letter.min.y, place.y)};
        letter.max = {std::max(letter.max.x, place.x), std::max(letter.max.y, place.y)};
    }
    const std::vector<Change> changes = Plan(letters);
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const auto& [push, shift] = changes[letterOf(i)];
        const Vector2 outwards =
            Direction(Vector2{corners[i].x, corners[i].y} - letters[letterOf(i)].Centre());
        corners[i].x += outwards.x * push + shift;
        corners[i].y += outwards.y * push;
    }
}

// ---------------------------------------------------------------- chosen letters
void UIScaleLettersByIndexWidget::Members(MemberList& m) {
    UIScaleLettersWidget::Members(m);
    m("letters", scaleLetterIndexes_, "Their indices, from 0");
    m("multiplier", Multiplier);
    m("reverseNeighbours", reverseScaleNeighbours_, "The letters next to them shrink");
    m("neighbourWeight", neighbourScaleWeight_);
}

void UIScaleLettersByIndexWidget::ScaleLetterAtIndex(int index) {
    index = std::min(std::max(index, 0), AmountOfLetters() - 1);
    if (!Contains(scaleLetterIndexes_, index)) scaleLetterIndexes_.push_back(index);
}

void UIScaleLettersByIndexWidget::StopScalingLetterAtIndex(int index) {
    std::erase(scaleLetterIndexes_, index);
}

float UIScaleLettersByIndexWidget::CalculateScaleMultiplier(int index,
                                                            const Indexes& scaledLetterIndexes,
                                                            const Indexes& neighbourIndexes) const {
    const auto has = [index](const Indexes& all) { return Contains(all, index); };
    float multiplier = has(scaledLetterIndexes) ? Multiplier : 0;
    if (reverseScaleNeighbours_ && has(neighbourIndexes))
        multiplier -= Multiplier * neighbourScaleWeight_;
    return multiplier;
}

std::vector<UIScaleLettersWidget::Change> UIScaleLettersByIndexWidget::Plan(
    const std::vector<Letter>& letters) const {
    Indexes neighbours;
    for (const int index : scaleLetterIndexes_)
        neighbours.insert(neighbours.end(), {index - 1, index + 1});
    std::vector<Change> changes(letters.size());
    for (std::size_t i = 0; i < letters.size(); ++i)
        changes[i].push =
            amount_ * CalculateScaleMultiplier(int(i), scaleLetterIndexes_, neighbours);
    return changes;
}

// ---------------------------------------------------------------- all letters, by position
void UIScaleLettersGradedWidget::Members(MemberList& m) {
    UIScaleLettersWidget::Members(m);
    m("initialMultiplier", initialMultiplier_);
    m("multiplier", Multiplier, "For clips");
}

// Goes from right to left, and moves letters that would overlap those already placed to the left
// until they touch. A gap is doubled instead, because the distance loses its sign.
std::vector<UIScaleLettersWidget::Change> UIScaleLettersFromLeftWidget::Plan(
    const std::vector<Letter>& letters) const {
    std::vector<Change> changes(letters.size());
    const float strength = Strength(), count = float(letters.size());
    std::optional<float> leftmost;
    for (std::size_t i = letters.size(); i-- > 0;) {
        const Letter& letter = letters[i];
        if (!letter.IsSeen()) continue;
        const float push = amount_ * strength * (count + 1 - float(i)) / (count + 1);
        const float grown = push * letter.EdgeShare();
        const float shift = leftmost && strength > 0 ? fabsf(letter.max.x + grown - *leftmost) : 0;
        changes[i] = {push, -shift};
        const float left = letter.min.x - grown - shift;
        leftmost = std::min(leftmost.value_or(left), left);
    }
    return changes;
}

std::vector<UIScaleLettersWidget::Change> UIScaleLettersFromRightWidget::Plan(
    const std::vector<Letter>& letters) const {
    std::vector<Change> changes(letters.size());
    const float strength = Strength(), count = float(letters.size());
    std::optional<float> rightmost;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        if (!letter.IsSeen()) continue;
        const float push = amount_ * strength * float(i + 1) / (count + 1);
        const float grown = push * letter.EdgeShare();
        const float shift =
            rightmost && strength > 0 ? fabsf(*rightmost - (letter.min.x - grown)) : 0;
        changes[i] = {push, shift};
        const float right = letter.max.x + grown + shift;
        rightmost = std::max(rightmost.value_or(right), right);
    }
    return changes;
}

// ---------------------------------------------------------------- bent lines
void UIBendWidget::Members(MemberList& m) { m("radius", bendAmount); }

void UIBendWidget::Modify(std::vector<Vertex>& corners) {
    constexpr float smallestRadius = 5;
    Vector2 min, max;
    GetMinMax(corners, min, max);
    const Vector2 middle = (min + max) / 2;
    const float bend = std::max(bendAmount, smallestRadius), base = middle.y - bendAmount,
                half = (max.y - min.y) / 2;
    for (Vertex& corner : corners) {
        const float angle = (corner.x - middle.x) / bend, radius = bend + half + corner.y;
        corner.x = middle.x + sinf(angle) * radius;
        corner.y = base + cosf(angle) * radius;
        corner.z = 0;
    }
}

void UICurveWidget::Members(MemberList& m) {
    m("height", height);
    m("width", width, "0: as wide as the graphic");
}

void UICurveWidget::Modify(std::vector<Vertex>& corners) {
    Vector2 min, max;
    GetMinMax(corners, min, max);
    const float span = width > noLength ? width : max.x - min.x;
    if (span <= noLength) return;
    const float left = (min.x + max.x) / 2 - span / 2;
    for (Vertex& corner : corners)
        corner.y += sinf((corner.x - left) / span * std::numbers::pi_v<float>) * height;
}
