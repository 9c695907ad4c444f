// A figure out of parts that hang on each other, moved by named animations. It keeps its time and
// its events also where nothing is drawn. On a canvas it is as large as fits its element.
//
//   Figure: { figure: "seeker", width: 0.98, plays: "idle" }
#pragma once
#include "engine/draw/cameras/sprite.h"
#include "engine/node/node.h"
#include "figure_data.h"
#include "foundation/events/event.h"

#include <deque>

enum class Loop : bool { No, Yes };

// An animation on one of a figure's tracks. Whoever waits for it keeps it.
class TrackEntry {
public:
    Event<const FigureEvent&> Passed;  // each event of the animation that it plays over

    TrackEntry(const FigureAnimation* animation, Loop loop)
        : animation_(animation), loops_(loop == Loop::Yes) {}

    // Seconds since it began; it grows on across loops and after the end. What is jumped over
    // isn't raised.
    float Time() const { return float(time_); }
    void SetTime(float time);
    float AnimationTime() const;  // within the animation
    float Length() const { return animation_ ? animation_->length : 0; }

    // Nothing will come any more: it has ended, was replaced, or the figure knows no such
    // animation.
    bool IsOver() const { return !animation_ || replaced_ || (!loops_ && time_ > Length()); }

private:
    friend class Figure;
    void Step(double seconds);
    void RaiseEvents(double from, double to);

    const FigureAnimation* animation_;
    bool loops_, replaced_ = false, jumped_ = false;
    double time_ = 0;  // also after weeks
};

class Figure : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void Draw(DrawList& list) override;
    Sorting SortingPlace() const override { return {layer.number, order}; }

    // Replaces what plays there. Higher tracks come on top of lower ones. A name that the figure
    // doesn't know is told in the log, and gives an entry that is over.
    std::shared_ptr<TrackEntry> Play(int track, std::string_view animation, Loop loop);
    // Comes when the round that plays there has ended, and the delay after it.
    std::shared_ptr<TrackEntry> Queue(int track, std::string_view animation, Loop loop,
                                      float delay = 0);
    std::shared_ptr<TrackEntry> Current(int track) const;  // none when it is empty

    void ClearTracks();                   // nothing plays any more: it is as it was drawn
    void Advance(float seconds);          // by 0: takes the pose at once
    void ResetPose();                     // as it was drawn, until the next step
    void SetSkin(std::string_view skin);  // one that the figure doesn't know is that of the drawing
    Event<> Posed;                        // after each pose; a listener may set a track's time

    const FigureData* Data() const { return figure_.data; }  // none: it has nothing to show
    const FigureAnimation* FindAnimation(std::string_view name) const;
    PartPose* FindPart(std::string_view name);

    float speed = 1;
    Colour tint;
    SortingLayer layer;
    int order = 0;

private:
    struct Waiting {
        std::shared_ptr<TrackEntry> entry;
        float delay;
    };
    struct Track {
        std::shared_ptr<TrackEntry> current;
        std::deque<Waiting> next;
        double leaveAt = 0;  // the present one's time, when there is a next one
    };

    std::shared_ptr<TrackEntry> MakeEntry(std::string_view animation, Loop loop) const;
    static void Clear(Track& track);
    static void PlanNext(Track& track);
    static void StepTrack(Track& track, float seconds);
    void Pose();
    void WearSkin();
    std::vector<Matrix> PartPlaces() const;
    Matrix PlaceOfDrawing() const;

    FigureName figure_;
    std::string plays_, skin_;
    float width_ = 0;  // of the whole drawing, in units of the node; 0: that of the element
    std::vector<PartPose> poses_;
    std::deque<Track> tracks_;  // a listener may add some
};
