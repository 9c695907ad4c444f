#include "view.h"

#include "engine/draw/pages/pages.h"

#include <cmath>
#include <numbers>

namespace {
struct Projected {
    float x, y, w;
};

float MultiplyRow(const float (&row)[4], Vector3 v, float last) {
    return row[0] * v.x + row[1] * v.y + row[2] * v.z + row[3] * last;
}

Projected Project(const Projection& p, Vector3 place, float last = 1) {
    return {MultiplyRow(p.rows[0], place, last), MultiplyRow(p.rows[1], place, last),
            MultiplyRow(p.rows[3], place, last)};
}
}  // namespace

Projection Projection::Orthographic(float width, float height, float near, float far) {
    const float depth = far - near;
    return {{{2 / width, 0, 0, 0},
             {0, 2 / height, 0, 0},
             {0, 0, 2 / depth, -(far + near) / depth},
             {0, 0, 0, 1}}};
}

Projection Projection::Perspective(float fieldOfView, float widthToHeight, float near, float far) {
    const float steep = 1 / tanf(fieldOfView * std::numbers::pi_v<float> / 360);
    const float depth = far - near;
    return {{{steep / widthToHeight, 0, 0, 0},
             {0, steep, 0, 0},
             {0, 0, (far + near) / depth, -2 * far * near / depth},
             {0, 0, 1, 0}}};
}

Projection operator*(const Projection& projection, const Matrix& matrix) {
    Projection whole;
    for (int i = 0; i < 4; ++i) {
        const auto& row = projection.rows[i];
        whole.rows[i][0] = MultiplyRow(row, matrix.x, 0);
        whole.rows[i][1] = MultiplyRow(row, matrix.y, 0);
        whole.rows[i][2] = MultiplyRow(row, matrix.z, 0);
        whole.rows[i][3] = MultiplyRow(row, matrix.origin, 1);
    }
    return whole;
}

View::View(const Matrix& camera, const Projection& projection, const Rect& pixels)
    : camera_(camera),
      toCamera_(camera.Inverse()),
      projection_(projection),
      fromWorld_(projection * toCamera_),
      pixels_(pixels) {}

View View::PartOf(const Rect& pixels) const {
    Projection part = projection_;
    const Vector2 way = (pixels.Middle() - pixels_.Middle()) * 2;
    for (int i = 0; i < 4; ++i) {
        auto& rows = part.rows;
        rows[0][i] = (rows[0][i] * pixels_.width - rows[3][i] * way.x) / pixels.width;
        rows[1][i] = (rows[1][i] * pixels_.height - rows[3][i] * way.y) / pixels.height;
    }
    return {camera_, part, {0, 0, pixels.width, pixels.height}};
}

View View::StretchedTo(const Rect& pixels) const { return {camera_, projection_, pixels}; }

View View::Mirrored(Vector3 normal, Vector3 onMirror) const {
    const auto bounced = [&](Vector3 way) { return way - normal * (2 * Dot(normal, way)); };
    const Matrix camera{bounced(camera_.x), bounced(camera_.y), bounced(camera_.z),
                        bounced(camera_.origin - onMirror) + onMirror};
    // Depth starts at the mirror. With a factor below 2, things at the sides aren't cut off at the
    // far end.
    constexpr float steep = 1.4f;
    const Vector3 here = Dot(normal, camera_.origin - onMirror) < 0 ? -normal : normal;
    Projection projection = projection_;
    const float fromMirror[] = {Dot(here, camera.x), Dot(here, camera.y), Dot(here, camera.z),
                                Dot(here, camera.origin - onMirror)};
    for (int i = 0; i < 4; ++i)
        projection.rows[2][i] = steep * fromMirror[i] - projection.rows[3][i];
    return {camera, projection, pixels_};
}

Vector3 View::WorldToScreen(Vector3 place) const {
    const Projected p = Project(fromWorld_, place);
    const float w = p.w == 0 ? 1e-6f : p.w;  // in the camera's own plane: far outside the screen
    return {pixels_.x + (p.x / w + 1) / 2 * pixels_.width,
            pixels_.y + (p.y / w + 1) / 2 * pixels_.height, Distance(place)};
}

// Since the distance is known, x and y follow from two equations, whatever the projection.
Vector3 View::ScreenToWorld(Vector3 place) const {
    const float x = (place.x - pixels_.x) / pixels_.width * 2 - 1;
    const float y = (place.y - pixels_.y) / pixels_.height * 2 - 1;
    const auto& rows = projection_.rows;
    const auto across = [&](int i) { return rows[0][i] - x * rows[3][i]; };
    const auto up = [&](int i) { return rows[1][i] - y * rows[3][i]; };
    const float restAcross = across(2) * place.z + across(3);
    const float restUp = up(2) * place.z + up(3);
    const float divisor = across(0) * up(1) - across(1) * up(0);
    if (divisor == 0) return camera_.origin;
    return camera_({(across(1) * restUp - up(1) * restAcross) / divisor,
                    (up(0) * restAcross - across(0) * restUp) / divisor, place.z});
}

Ray View::ScreenToRay(Vector2 place) const {
    const Vector3 start = ScreenToWorld({place, 0});
    const Vector3 way = ScreenToWorld({place, 1}) - start;
    return {start, way / Length(way)};
}

bool View::IsFarView() const {
    const auto& depth = projection_.rows[3];
    const bool flat = depth[0] == 0 && depth[1] == 0 && depth[2] == 0;
    return !flat || fabsf(projection_.rows[1][1]) * pixels_.height / 2 <
                        Pages::mipmapScale * fabsf(depth[3]);
}

PixelGrid View::GridOf(const Matrix& place) const {
    const Projected middle = Project(fromWorld_, place.origin);
    const Projected right = Project(fromWorld_, place.x, 0), up = Project(fromWorld_, place.y, 0);
    if (middle.w == 0) return {};
    const Vector2 half = pixels_.Size() / (2 * middle.w);
    const Vector2 across = Vector2{right.x, right.y} * half, upwards = Vector2{up.x, up.y} * half;
    const Vector2 origin = pixels_.Middle() + Vector2{middle.x, middle.y} * half;
    const float perUnit = Length(upwards);
    const float tolerance = 1e-4f * perUnit;
    const bool upright = fabsf(across.y) <= tolerance && fabsf(upwards.x) <= tolerance &&
                         fabsf(across.x - upwards.y) <= tolerance && upwards.y > 0 &&
                         fabsf(right.w) + fabsf(up.w) <= 1e-6f * fabsf(middle.w);
    return {origin, perUnit, upright};
}
