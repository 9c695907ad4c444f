# Makes films from drawings. The packing tool uses the library for the game's films. The program is
# for trying out a film that you're drawing.
file(GLOB video_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/videos/*.cpp)
list(REMOVE_ITEM video_sources ${CMAKE_SOURCE_DIR}/tools/videos/main.cpp)
pkg_check_modules(film_libraries REQUIRED IMPORTED_TARGET libavformat libavcodec libavutil libswscale)
add_library(tools_videos STATIC ${video_sources} tools/atlas/svg_picture.cpp)
target_include_directories(tools_videos PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools_videos PUBLIC engine_images engine_motion tools_sounds
                      PRIVATE PkgConfig::film_libraries PkgConfig::librsvg)
target_compile_options(tools_videos PRIVATE -O2)  # it draws hundreds of pictures

# If one of these files changes, all films are made again.
file(GLOB makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/videos/*.cpp ${CMAKE_SOURCE_DIR}/tools/videos/*.h
     ${CMAKE_SOURCE_DIR}/tools/sounds/*.cpp ${CMAKE_SOURCE_DIR}/tools/sounds/*.h)
list(APPEND makers ${CMAKE_SOURCE_DIR}/tools/atlas/svg_picture.cpp ${CMAKE_SOURCE_DIR}/src/engine/motion/figure_data.cpp)
set(digests "")
foreach(maker ${makers})
    file(SHA256 ${maker} digest)
    string(APPEND digests ${digest})
endforeach()
string(SHA256 filming "${digests}")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${makers})
set_source_files_properties(tools/videos/film.cpp PROPERTIES COMPILE_DEFINITIONS FILMING="${filming}"
                            SKIP_UNITY_BUILD_INCLUSION ON)

add_executable(videos tools/videos/main.cpp)
target_link_libraries(videos PRIVATE tools_videos)
game_tests(tools/videos tools/videos)
