#include "figure.h"

#include "engine/node/rectangle.h"
#include "foundation/log/log.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"

#include <cmath>

static constexpr LogCategory figureLog{"Figures"};

// ---------------------------------------------------------------- entries
void TrackEntry::SetTime(float time) {
    time_ = time;
    jumped_ = true;
}

float TrackEntry::AnimationTime() const {
    const double length = double(Length());
    if (!loops_) return float(std::min(time_, length));
    return length > 0 ? float(time_ - length * std::floor(time_ / length)) : 0;
}

void TrackEntry::Step(double seconds) {
    const double from = time_, length = double(Length());
    time_ += seconds;
    if (!animation_ || animation_->events.empty() || seconds <= 0) return;
    if (!loops_ || length <= 0) return RaiseEvents(from, time_);
    const double lastRound = std::floor(time_ / length);
    const double behindItsEnd = std::nextafter(length, HUGE_VAL);  // include events at the end
    for (double round = std::floor(from / length); round <= lastRound && !jumped_; ++round) {
        const double start = round * length;
        RaiseEvents(from - start, round < lastRound ? behindItsEnd : time_ - start);
    }
}

// Stops if a listener replaces the animation or jumps to another time in it.
void TrackEntry::RaiseEvents(double from, double to) {
    for (const FigureEvent& event : animation_->events)
        if (event.time >= from && event.time < to && !replaced_ && !jumped_) Passed.Raise(event);
}

// ---------------------------------------------------------------- members
void Figure::Members(MemberList& m) {
    m("figure", figure_);
    m("width", width_, "Of the whole drawing; default: fits the element");
    m("skin", skin_);
    m("plays", initialAnimation_, "The animation to loop whenever this is enabled");
    m("speed", speed);
    m("tint", tint);
    m("layer", layer);
    m("order", order);
}

void Figure::OnMembersRead() { ResetPose(); }

void Figure::ResetPose() {
    poses_.clear();
    if (!Data()) return;
    for (const FigurePart& part : Data()->parts) poses_.push_back(part.rest);
    ApplySkin();
}

void Figure::SetSkin(std::string_view skin) {
    if (skin_ == skin || !Data()) return;
    if (!Data()->skins.contains(std::string(skin)))
        Log::Error(figureLog, "The figure \"{0}\" has no skin \"{1}\"", figure_.path, skin);
    skin_ = skin;
    for (std::size_t i = 0; i < poses_.size(); ++i)
        poses_[i].picture = Data()->parts[i].rest.picture;
    ApplySkin();
}

void Figure::ApplySkin() {
    const auto skin = Data()->skins.find(skin_);
    if (skin == Data()->skins.end()) return;
    for (const auto& [part, picture] : skin->second)
        if (PartPose* const pose = FindPart(part)) pose->picture = picture;
}

// Starts the animation at a random time, so that figures of the same kind don't move in step.
void Figure::OnEnabled() {
    if (!initialAnimation_.empty()) {
        const auto entry = Play(0, initialAnimation_, Loop::Yes);
        entry->SetTime(SeededRandom(int(Number())).RangeFloat(0, entry->Length()));
    }
    Advance(0);
}

void Figure::OnUpdate() { Advance(frameClock.step * speed); }

const FigureAnimation* Figure::FindAnimation(std::string_view name) const {
    if (!Data()) return nullptr;
    const auto found = Data()->animations.find(std::string(name));
    return found == Data()->animations.end() ? nullptr : &found->second;
}

PartPose* Figure::FindPart(std::string_view name) {
    const int part = Data() ? Data()->FindPart(name) : -1;
    return part < 0 ? nullptr : &poses_[std::size_t(part)];
}

// ---------------------------------------------------------------- tracks
std::shared_ptr<TrackEntry> Figure::MakeEntry(std::string_view animation, Loop loop) const {
    const FigureAnimation* const found = FindAnimation(animation);
    if (!found)
        Log::Error(figureLog, "The figure \"{0}\" has no animation \"{1}\"", figure_.path,
                   animation);
    return std::make_shared<TrackEntry>(found, loop);
}

std::shared_ptr<TrackEntry> Figure::Play(int track, std::string_view animation, Loop loop) {
    auto entry = MakeEntry(animation, loop);
    if (!entry->animation_) return entry;
    if (std::size_t(track) >= tracks_.size()) tracks_.resize(std::size_t(track) + 1);
    Track& played = tracks_[std::size_t(track)];
    Clear(played);
    return played.current = std::move(entry);
}

std::shared_ptr<TrackEntry> Figure::Queue(int track, std::string_view animation, Loop loop,
                                          float delay) {
    if (!Current(track)) return Play(track, animation, loop);
    auto entry = MakeEntry(animation, loop);
    if (!entry->animation_) return entry;
    Track& played = tracks_[std::size_t(track)];
    played.next.push_back({entry, delay});
    if (played.next.size() == 1) PlanNext(played);
    return entry;
}

std::shared_ptr<TrackEntry> Figure::Current(int track) const {
    return std::size_t(track) < tracks_.size() ? tracks_[std::size_t(track)].current : nullptr;
}

void Figure::ClearTracks() {
    for (Track& track : tracks_) Clear(track);
    ResetPose();
}

void Figure::Clear(Track& track) {
    if (track.current) track.current->replaced_ = true;
    for (const Waiting& waiting : track.next) waiting.entry->replaced_ = true;
    track = {};
}

void Figure::PlanNext(Track& track) {
    const TrackEntry& now = *track.current;
    const double length = double(now.Length()), delay = double(track.next.front().delay);
    const double rounds = now.loops_ && length > 0 ? std::ceil(now.time_ / length) : 1;
    track.nextStartTime = std::max(length * std::max(rounds, 1.0) + delay, now.time_);
}

void Figure::StepTrack(Track& track, float seconds) {
    const auto entry = track.current;  // a copy, since a listener may replace it
    entry->jumped_ = false;
    entry->Step(seconds);
    if (track.current != entry || track.next.empty() || entry->time_ < track.nextStartTime) return;
    const double rest = entry->time_ - track.nextStartTime;
    entry->replaced_ = true;
    track.current = std::move(track.next.front().entry);
    track.next.pop_front();
    if (!track.next.empty()) PlanNext(track);
    track.current->Step(rest);
}

void Figure::Advance(float seconds) {
    for (std::size_t i = 0; i < tracks_.size(); ++i)
        if (tracks_[i].current) StepTrack(tracks_[i], seconds);
    Pose();
    for (const Track& track : tracks_)
        if (track.current) track.current->jumped_ = false;
    Posed.Raise();
    for (const Track& track : tracks_)
        if (track.current && track.current->jumped_) return Pose();
}

void Figure::Pose() {
    for (const Track& track : tracks_) {
        if (!track.current) continue;
        const float time = track.current->AnimationTime();
        for (const PartMotion& motion : track.current->animation_->moves)
            if (motion.index >= 0) motion.Apply(poses_[std::size_t(motion.index)], time);
    }
}

// ---------------------------------------------------------------- drawing
// The transforms of the parts, in units of the drawing.
std::vector<Matrix> Figure::PartPlaces() const {
    std::vector<Matrix> places(poses_.size());
    for (const int i : Data()->parentsFirst) {
        const FigurePart& part = Data()->parts[std::size_t(i)];
        const Vector2 pivot = part.rest.picture ? part.rest.picture->pivot : Vector2();
        const Matrix own = poses_[std::size_t(i)].TransformAbout(pivot);
        places[std::size_t(i)] = part.parent < 0 ? own : places[std::size_t(part.parent)] * own;
    }
    return places;
}

Matrix Figure::DrawingTransform() const {
    const Picture* const drawing = FindPicture(Data()->drawing);
    if (!drawing) return {};
    float scale = width_ / drawing->size.x;
    Vector2 middle;
    if (width_ <= 0) {
        scale = 1;
        if (const Rectangle* const element = Owner().FindRectangle()) {
            const Rect area = element->Local();
            scale = std::min(area.width / drawing->size.x, area.height / drawing->size.y);
            middle = area.Middle();
        }
    }
    return Matrix::From(middle, {}, {scale, scale, 1});
}

void Figure::Draw(DrawList& list) {
    if (!Data()) return;
    list.Move(DrawingTransform());
    static std::vector<Vertex> corners;  // static, to reuse its memory
    corners.clear();
    const std::vector<Matrix> places = PartPlaces();
    for (std::size_t i = 0; i < poses_.size(); ++i)
        if (poses_[i].picture && poses_[i].colour.a > 0)
            AppendPicture(corners, *poses_[i].picture, places[i], poses_[i].colour * tint);
    list.Quads(corners);
}
