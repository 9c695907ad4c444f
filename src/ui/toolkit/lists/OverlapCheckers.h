// Track which items are inside a window that moves over them, without checking all of them each
// time. The items themselves mustn't move.
#pragma once
#include "foundation/values/rect.h"

#include <algorithm>
#include <functional>
#include <vector>

// Tracks items on one side of a threshold. An item that is exactly on it keeps its state.
template <class T> class ThresholdChecker {
public:
    using DidChange = std::function<void(const T& item, bool isInside)>;

    ThresholdChecker(std::vector<T> sourceList, bool reverse, std::function<float(const T&)> value)
        : sortedList_(std::move(sourceList)),
          reverse_(reverse ? -1.0f : 1.0f),
          valueGetter_(std::move(value)) {
        std::ranges::sort(sortedList_, {}, [this](const T& item) { return ValueOf(item); });
    }

    // Updates one item at most, and returns true if it did. Call it until it returns false.
    bool Check(float threshold, const DidChange& didChange) {
        const float limit = threshold * reverse_;
        if (insideCount_ > 0 && ValueOf(sortedList_[insideCount_ - 1]) > limit) {
            didChange(sortedList_[--insideCount_], false);
            return true;
        }
        if (insideCount_ == sortedList_.size() || !(ValueOf(sortedList_[insideCount_]) < limit))
            return false;
        didChange(sortedList_[insideCount_++], true);
        return true;
    }

    void Clear() { insideCount_ = 0; }  // doesn't call didChange

private:
    float ValueOf(const T& item) const { return valueGetter_(item) * reverse_; }

    std::vector<T> sortedList_;
    float reverse_;
    std::function<float(const T&)> valueGetter_;
    std::size_t insideCount_ = 0;  // how many items at the start of sortedList_ are inside
};

// Called whenever an edge of an item has crossed the window's edge, so it may repeat the same
// state.
template <class T> using IsInsideCallback = std::function<void(const T& element, bool isInside)>;

// Tracks items along one axis. In a span, x is the start and y the end.
template <class T> class Overlap1DChecker {
public:
    Overlap1DChecker(const std::vector<T>& sourceList, std::function<Vector2(const T&)> span)
        : elements_(sourceList.begin(), sourceList.end()),
          leftEdges_(Pointers(), false, [=](const Info& one) { return span(one->element).x; }),
          rightEdges_(Pointers(), true, [=](const Info& one) { return span(one->element).y; }) {}

    bool Check(Vector2 insideThisSpan, const IsInsideCallback<T>& tell) {
        const bool left =
            leftEdges_.Check(insideThisSpan.y, MakeCallback(&Element::leftInside, tell));
        const bool right =
            rightEdges_.Check(insideThisSpan.x, MakeCallback(&Element::rightInside, tell));
        return left || right;
    }

    void Clear() {
        leftEdges_.Clear();
        rightEdges_.Clear();
    }

private:
    struct Element {
        explicit Element(const T& element) : element(element) {}
        T element;
        bool leftInside = false, rightInside = false;
        bool IsInside() const { return leftInside && rightInside; }
    };
    using Info = Element*;

    std::vector<Info> Pointers() {
        std::vector<Info> all;
        for (Element& one : elements_) all.push_back(&one);
        return all;
    }
    auto MakeCallback(bool Element::* edge, const IsInsideCallback<T>& tell) {
        return [edge, &tell](const Info& one, bool isInside) {
            one->*edge = isInside;
            tell(one->element, one->IsInside());
        };
    }

    std::vector<Element> elements_;
    ThresholdChecker<Info> leftEdges_, rightEdges_;
};

// Tracks items with rectangles.
template <class T> class Overlap2DChecker {
public:
    Overlap2DChecker(const std::vector<T>& sourceList, std::function<Rect(const T&)> rect)
        : elements_(sourceList.begin(), sourceList.end()),
          edges_{{Pointers(), false, [=](const Info& one) { return rect(one->element).y; }},
                 {Pointers(), true, [=](const Info& one) { return rect(one->element).High().y; }},
                 {Pointers(), false, [=](const Info& one) { return rect(one->element).x; }},
                 {Pointers(), true, [=](const Info& one) { return rect(one->element).High().x; }}} {
    }

    void Check(const Rect& insideThisRect, const IsInsideCallback<T>& tell) {
        const float limits[] = {insideThisRect.High().y, insideThisRect.y, insideThisRect.High().x,
                                insideThisRect.x};
        for (bool hasChanged = true; hasChanged;) {
            hasChanged = false;
            for (int side = 0; side < 4; ++side)
                hasChanged |= edges_[side].Check(
                    limits[side], [this, side, &tell](const Info& one, bool isInside) {
                        one->inside[side] = isInside;
                        if (!ignoreCallbacks_) tell(one->element, one->IsInside());
                    });
        }
    }

    // Between StartJump and EndJump, Check reports nothing. EndJump then reports each element that
    // has changed, once.
    void StartJump() {
        ignoreCallbacks_ = true;
        snapshot_.clear();
        for (const Element& one : elements_) snapshot_.push_back(one.IsInside());
    }
    void EndJump(const IsInsideCallback<T>& tell) {
        for (std::size_t i = 0; i < snapshot_.size(); ++i)
            if (elements_[i].IsInside() != snapshot_[i])
                tell(elements_[i].element, elements_[i].IsInside());
        snapshot_.clear();
        ignoreCallbacks_ = false;
    }

private:
    struct Element {
        explicit Element(const T& element) : element(element) {}
        T element;
        bool inside[4] = {};  // its bottom, top, left and right
        bool IsInside() const { return inside[0] && inside[1] && inside[2] && inside[3]; }
    };
    using Info = Element*;

    std::vector<Info> Pointers() {
        std::vector<Info> all;
        for (Element& one : elements_) all.push_back(&one);
        return all;
    }

    std::vector<Element> elements_;
    ThresholdChecker<Info> edges_[4];
    std::vector<bool> snapshot_;
    bool ignoreCallbacks_ = false;
};
