#include "foundation/files/file_system.h"
#include "tools/shapes/mesh_check.h"
#include "tools/shapes/mesh_maker.h"
#include "tools/shapes/wrapping.h"

#include <cmath>
#include <filesystem>
#include <gtest/gtest.h>
#include <set>
#include <unistd.h>

namespace {
class Shapes : public testing::Test {
protected:
    Shapes() { std::filesystem::create_directories(folder_); }
    ~Shapes() override { std::filesystem::remove_all(folder_); }

    MeshFile Make(const std::string& lines) {
        EXPECT_TRUE(FileSystem::WriteAllBytes(file_, lines));
        const ShapeSource source = ReadShapes(file_);
        MeshFile mesh = MakeMesh(source);
        CheckMesh(source, mesh);
        return mesh;
    }
    std::string FaultOf(const std::string& lines) {
        try {
            Make(lines);
            return "";
        } catch (const std::exception& error) {
            const std::string fault = error.what();
            return fault.starts_with(file_) ? fault.substr(file_.size()) : "elsewhere: " + fault;
        }
    }

    const std::string folder_ = testing::TempDir() + "/shapes" + std::to_string(getpid());
    const std::string file_ = folder_ + "/thing.txt";
};

constexpr const char* person = R"(
colour skin ffd3aa
bone head - 0 100 0 code
bone armL head 10 100 0
part face skin cell 2
ball head 0 100 0  18 18 18
change fuller 0 100 0  20 18 18
part arms skin cell 1.5
limb armL 15 100 0 4  40 100 0 3
patch eye head 7 104 8 8 on face
)";
}  // namespace

TEST_F(Shapes, ClothTexturesArentStretched) {
    const MeshFile mesh = Make(R"(
colour cloth ffd3aa
bone chest - 0 90 0
bone armL chest 14 95 0
bone elbowL armL 30 95 0
part shirt cloth cell 1.5
limb chest 0 100 0 12  0 60 0 12
part sleeves cloth cell 1.2
limb armL 18 95 0 5  40 95 0 5
)");
    for (const MeshPart& part : mesh.parts) {
        ASSERT_EQ(part.cloth.size(), part.points.size());
        int edges = 0, stretched = 0;
        for (std::size_t i = 0; i < part.triangles.size(); ++i) {
            const std::size_t from = part.triangles[i],
                              to = part.triangles[i - i % 3 + (i + 1) % 3];
            const SkinnedVertex &a = part.points[from], &b = part.points[to];
            const float onPicture = Length(part.cloth[from].position - part.cloth[to].position) *
                                    ClothPoint::repeatLength / 100;
            const float inRoom = Length(a.position - b.position);
            // The cloth is squeezed at round ends.
            const auto faces = [&](const SkinnedVertex& point) {
                return std::abs(part.name == "shirt" ? point.normal.y : point.normal.x);
            };
            const bool isEnd = faces(a) > 0.2f || faces(b) > 0.2f;
            if (isEnd) continue;
            ++edges;
            if (std::abs(onPicture - inRoom) > 0.25f * inRoom + 0.002f) ++stretched;
        }
        EXPECT_GT(edges, 50);
        EXPECT_LT(stretched, edges / 20) << part.name;
    }
}

TEST_F(Shapes, ClothIsCutWhereSleevesBegin) {
    const MeshFile mesh = Make(R"(
colour cloth ffd3aa
bone chest - 0 90 0
bone armL chest 14 95 0
bone elbowL armL 30 95 0
part shirt cloth cell 1.5 seam 3
limb chest 0 100 0 12  0 60 0 12
limb armL 11 95 0 5  40 95 0 5
)");
    const ShapeSource source = ReadShapes(file_);
    const Wrapping wrapping(source.parts[0].body, mesh.bones);
    const MeshPart& shirt = mesh.parts[0];
    const auto place = [&](std::size_t corner) {
        const Vector3 p = shirt.points[shirt.triangles[corner]].position / metresPerCentimetre;
        return Vector3{-p.x, p.y, p.z};
    };
    std::set<int> pieces;
    int onTwoPieces = 0;
    for (std::size_t i = 0; i < shirt.triangles.size(); i += 3) {
        const Vector3 middle = (place(i) + place(i + 1) + place(i + 2)) / 3;
        const int piece = wrapping.PieceAt(middle, {});
        pieces.insert(piece);
        for (std::size_t k = i; k < i + 3; ++k)
            if (wrapping.PieceAt(LerpNoClamp(place(k), middle, 0.1f), {}) != piece) {
                ++onTwoPieces;
                break;
            }
    }
    EXPECT_EQ(pieces.size(), 3u);
    EXPECT_LT(onTwoPieces, 20);  // a few thin slivers remain
}

TEST_F(Shapes, BecomeSmoothMeshesWithBones) {
    const MeshFile mesh = Make(person);
    ASSERT_EQ(mesh.parts.size(), 2u);
    for (const SkinnedVertex& point : mesh.parts[0].points) {
        const Vector3 out = point.position - Vector3{0, 1, 0};
        EXPECT_NEAR(Length(out), 0.18f, 0.002f);
        EXPECT_GT(Dot(out, point.normal), 0.17f);
    }
    // The figure's left is −x in the game.
    for (const SkinnedVertex& point : mesh.parts[1].points)
        EXPECT_EQ(mesh.bones[point.bones[0]].name, point.position.x < 0 ? "armL" : "armR");
    EXPECT_EQ(mesh.bones[0].node, "code_Head_M");
    EXPECT_GT(mesh.parts[0].lowDetailTriangles.size(), 60u) << "still round, seen from afar";
    EXPECT_LT(mesh.parts[0].lowDetailTriangles.size(), mesh.parts[0].triangles.size());

    float widest = 0;
    for (std::size_t i = 0; i < mesh.parts[0].points.size(); ++i) {
        const Vector3 changed =
            mesh.parts[0].points[i].position + mesh.parts[0].blendShapeOffsets[0][i];
        widest = std::max(widest, changed.x);
    }
    EXPECT_NEAR(widest, 0.2f, 0.003f);
    EXPECT_EQ(mesh.Write(), Make(person).Write());
}

TEST_F(Shapes, ClipsCanBeMirrored) {
    const MeshFile mesh = Make(R"(
bone hips - 0 60 0
bone armL hips 10 90 0
clip point 2 once
armR 0 10 20 30
move hips 1 3 2 1
clip point_left mirrors point
)");
    const SkeletonClip &clip = *mesh.clips[0], &mirrored = *mesh.clips[1];
    EXPECT_EQ(mirrored.name, "point_left");
    EXPECT_FALSE(mirrored.loops);
    EXPECT_EQ(mirrored.tracks[0].bone, "armL");
    const Vector3 turn = clip.tracks[0].turns[0].degrees, way = clip.tracks[1].moves[0].offset;
    EXPECT_EQ(mirrored.tracks[0].turns[0].degrees, Vector3(turn.x, -turn.y, -turn.z));
    EXPECT_EQ(mirrored.tracks[1].moves[0].offset, Vector3(-way.x, way.y, way.z));
}

TEST_F(Shapes, AroundRepeatsAndAlongTurnsAShape) {
    const struct {
        const char* line;
        Vector3 low, high;  // in centimetres
    } cases[] = {
        {"ball 0 0 9 1 2 1 around 4", {-10, -2, -10}, {10, 2, 10}},
        {"turned 1 2  0 -5  3 -5  3 5  0 5 thick 0.5", {-2.5f, -5.5f, -1.5f}, {4.5f, 5.5f, 5.5f}},
        {"turned 1 2  0 -5  3 -5  3 5  0 5 thick 0.5 along x",
         {-5.5f, -1.5f, -2.5f},
         {5.5f, 5.5f, 4.5f}},
        {"turned 1 2  0 -5  3 -5  3 5  0 5 thick 0.5 along z",
         {-1.5f, -2.5f, -5.5f},
         {5.5f, 4.5f, 5.5f}},
    };
    for (const auto& [line, low, high] : cases) {
        Vector3 least{1e9f, 1e9f, 1e9f}, most = -least;
        const std::string part = "colour wood c07d48\npart leg wood cell 0.5 error 0.05\n";
        for (const SkinnedVertex& point : Make(part + line).parts[0].points) {
            const Vector3 p{-point.position.x * 100, point.position.y * 100,
                            point.position.z * 100};
            least = {std::min(least.x, p.x), std::min(least.y, p.y), std::min(least.z, p.z)};
            most = {std::max(most.x, p.x), std::max(most.y, p.y), std::max(most.z, p.z)};
        }
        EXPECT_LT(Length(least - low), 0.4f) << line;
        EXPECT_LT(Length(most - high), 0.4f) << line;
    }
}

TEST_F(Shapes, ErrorsNameTheLineAndTheCause) {
    const std::string start = "colour wood c07d48\npart leg wood\n";
    const struct {
        std::string lines, fault;
    } cases[] = {
        {start + "ball 0 0 0 1 1", ":3: this needs six numbers: its middle and its radii"},
        {start + "ball 0 0 0 1 1 1 round", ":3: \"round\" isn't known here"},
        {start + "cone 0 0 0", ":3: there is no shape \"cone\""},
        {start + "ball 0 0 9 1 1 1 around 0", ":3: the number must be from 2 to 100"},
        {start + "ball 0 0 9 1 1 1 around 3\nchange fuller 0 0 9 2 2 2",
         ":4: copies around an axis can't be changed"},
        {start, ":2: the part \"leg\" has no shapes"},
        {start + "box 0 0 0 1 1 1 0.9", ":2: the part is invisible; a smaller cell may help"},
        {"part leg gold", ":1: there is no colour \"gold\""},
        {"ball 0 0 0 1 1 1", ":1: there must be a part first"},
        {"bone a - 0 0 0\n" + start + "ball b 0 0 0 1 1 1", ":4: there is no bone \"b\""},
        {"with nothing", ":1: there is no " + folder_ + "/nothing.txt"},
        {"bone a - 0 0 0\nclip nod 1\na 0 1 2", ":3: an angle is missing"},
        {"clip nod mirrors shake", ":1: there is no clip \"shake\" above"},
    };
    for (const auto& [lines, fault] : cases) EXPECT_EQ(FaultOf(lines), fault) << lines;
}

TEST_F(Shapes, TornAndDentedPartsAreRefused) {
    const struct {
        const char *part, *shape;
        bool isWhole;
    } cases[] = {
        {"cell 0.6 error 0.2", "limb 0 0 0 0.8  30 9 4 0.8", true},
        {"cell 2 error 0.2", "limb 0 0 0 0.8  30 9 4 0.8", false},  // the grid is too coarse
        {"cell 2 error 0.5", "ball 0 0 0 9 9 9", true},
        {"cell 2 error 3", "ball 0 0 0 9 9 9", false},  // too much detail is left out
        // The end of the rod that is torn can't be seen.
        {"cell 2 error 0.2", "limb 0 0 0 0.8  30 9 4 0.8\npart case wood\nbox 15 5 2 20 10 10 1",
         true},
        // It bulges beyond the bounds of its balls.
        {"cell 5 error 0.5 seam 32", "ball 0 0 0 30 30 30\nball 0 1 0 30 30 30", true},
    };
    for (const auto& [part, shape, isWhole] : cases) {
        const std::string fault =
            FaultOf(std::string("colour wood c07d48\npart leg wood ") + part + "\n" + shape);
        EXPECT_EQ(fault.empty(), isWhole) << part << shape << fault;
        if (!isWhole)
            EXPECT_TRUE(fault.starts_with(":2: the part is torn or dented near")) << fault;
    }
}

TEST_F(Shapes, DamagedMeshFilesAreRejected) {
    const std::string bytes = Make(person).Write();
    EXPECT_EQ(MeshFile::Read(bytes)->Write(), bytes);
    for (std::size_t size = 0; size < bytes.size(); size += 997)
        EXPECT_FALSE(MeshFile::Read(bytes.substr(0, size))) << size;
    MeshFile strange = Make(person);
    strange.parts[0].points[0].bones[0] = 200;
    EXPECT_FALSE(MeshFile::Read(strange.Write()));
}
