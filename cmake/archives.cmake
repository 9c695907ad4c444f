# Packs content into archives, as listed in content/Archives.json, next to the other content that
# ships. The tool finds out by itself what has changed. If one of the `makers` has changed, it packs
# everything again, because they generate content.
file(GLOB archive_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/archives/*.cpp)
list(REMOVE_ITEM archive_sources ${CMAKE_SOURCE_DIR}/tools/archives/main.cpp)
file(GLOB makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/archives/*.cpp ${CMAKE_SOURCE_DIR}/tools/archives/*.h
     ${CMAKE_SOURCE_DIR}/tools/atlas/*.cpp ${CMAKE_SOURCE_DIR}/tools/atlas/*.h
     ${CMAKE_SOURCE_DIR}/tools/shades/*.cpp ${CMAKE_SOURCE_DIR}/tools/shades/*.h
     ${CMAKE_SOURCE_DIR}/tools/shapes/*.cpp ${CMAKE_SOURCE_DIR}/tools/shapes/*.h)
list(APPEND makers ${CMAKE_SOURCE_DIR}/src/engine/files/archive.cpp ${CMAKE_SOURCE_DIR}/src/engine/images/atlas_table.cpp
     ${CMAKE_SOURCE_DIR}/src/engine/images/bitmap.cpp ${CMAKE_SOURCE_DIR}/src/engine/models/mesh_file.cpp
     ${CMAKE_SOURCE_DIR}/src/level/databases/LevelAssetDatabaseWithSources.cpp
     ${CMAKE_SOURCE_DIR}/src/level/databases/LevelAssetReferences.h ${CMAKE_SOURCE_DIR}/src/level/databases/LevelMetaData.h
     ${CMAKE_SOURCE_DIR}/src/minigames/hiddenitems/FindHiddenItemsBoards.h
     ${CMAKE_SOURCE_DIR}/src/story/rendering/light/ShadePixels.h ${CMAKE_SOURCE_DIR}/src/story/rendering/light/ShadeTable.h)
set(digests "")
foreach(maker ${makers})
    file(SHA256 ${maker} digest)
    string(APPEND digests ${digest})
endforeach()
string(SHA256 packing "${digests}")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${makers})

# Instead of linking large rooms, this only compiles their sources for the records that the tool
# writes.
add_library(tools_archives STATIC ${archive_sources} tools/atlas/atlas.cpp
                                  tools/shades/place_shades.cpp tools/shades/shade_maker.cpp
                                  tools/shapes/icon.cpp tools/shapes/mesh_maker.cpp
                                  tools/shapes/shape_source.cpp tools/shapes/solid.cpp tools/shapes/wrapping.cpp
                                  src/story/characters/loading/CharacterDatabases.cpp
                                  src/story/cutscenes/CutsceneInfoDatabase.cpp
                                  src/story/props/PropBundleIdDatabase.cpp
                                  src/story/rendering/textures/TextureDatabase.cpp)
target_include_directories(tools_archives PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools_archives PUBLIC cloud_content engine_images engine_models level_databases board_game
                             story_episodes_authoring tools_videos
                      PRIVATE PkgConfig::librsvg PkgConfig::liblz4 meshoptimizer::meshoptimizer)
target_compile_options(tools_archives PRIVATE -O2)
set_source_files_properties(tools/archives/Packer.cpp PROPERTIES COMPILE_DEFINITIONS PACKING="${packing}"
                            SKIP_UNITY_BUILD_INCLUSION ON)
add_executable(archives tools/archives/main.cpp)
target_link_libraries(archives PRIVATE tools_archives)
game_tests(tools/archives tools/archives)

set(content ${CMAKE_BINARY_DIR}/content)
add_custom_command(OUTPUT ${content}/Packed.d
                   COMMAND ${CMAKE_COMMAND} -E env TSAN_OPTIONS=report_bugs=0  # the tool's libraries aren't built with the thread sanitizer
                           GLIBC_TUNABLES=glibc.malloc.hugetlb=1  # drawing allocates and frees large pictures
                           $<TARGET_FILE:archives> ${CMAKE_SOURCE_DIR}/content ${content} ${content}/Packed.d
                   DEPENDS archives DEPFILE ${content}/Packed.d COMMENT "Packing archives" VERBATIM)
add_custom_target(packed_content ALL DEPENDS ${content}/Packed.d)
add_dependencies(boot_start_test packed_content)  # it starts the whole game
add_dependencies(content_test packed_content)
game_tests(tools/shades tools/archives)
