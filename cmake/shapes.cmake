# Makes meshes, skeletons and clips from the shape files in content/shapes, next to the other
# content that ships.
file(GLOB shape_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/shapes/*.cpp)
list(REMOVE_ITEM shape_sources ${CMAKE_SOURCE_DIR}/tools/shapes/main.cpp)
find_package(meshoptimizer REQUIRED)
add_library(tools_shapes STATIC ${shape_sources} src/engine/models/mesh_file.cpp)
target_include_directories(tools_shapes PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools_shapes PUBLIC tool_foundation PRIVATE meshoptimizer::meshoptimizer)
target_compile_options(tools_shapes PRIVATE -O2)  # it measures millions of distances
add_executable(shapes tools/shapes/main.cpp)
target_link_libraries(shapes PRIVATE tools_shapes)
target_link_options(shapes PRIVATE ${unchecked_linking})
game_tests(tools/shapes tools/shapes)

set(sources ${CMAKE_SOURCE_DIR}/content/shapes)
set(meshes ${CMAKE_BINARY_DIR}/content/shapes)
file(GLOB_RECURSE names CONFIGURE_DEPENDS RELATIVE ${sources} ${sources}/*.txt)
list(TRANSFORM names REPLACE "\\.txt$" "")
set(made "")
foreach(name ${names})
    add_custom_command(OUTPUT ${meshes}/${name}.mesh
                       COMMAND shapes ${sources}/${name}.txt ${meshes}/${name}.mesh
                       DEPENDS shapes ${sources}/${name}.txt DEPFILE ${meshes}/${name}.mesh.d
                       COMMENT "Making the shape ${name}" VERBATIM)
    list(APPEND made ${meshes}/${name}.mesh)
endforeach()
add_custom_target(shape_files ALL DEPENDS ${made})

# Deletes meshes whose sources are gone, so that they don't ship.
file(GLOB_RECURSE old ${meshes}/*.mesh)
list(REMOVE_ITEM old ${made})
if(old)
    file(REMOVE ${old})
endif()
