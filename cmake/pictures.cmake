# Draws the pictures in content/pictures into atlases, next to the other content that ships.
#
#   game_pictures(interface=parts,icons board=pieces,power ALONE places)
#
# Each name before ALONE is an atlas, made from the folders after the "=". In the folders after
# ALONE, each picture gets an atlas of its own. All other folders become one atlas each.

file(GLOB atlas_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/atlas/*.cpp)
add_executable(atlas ${atlas_sources} src/engine/images/atlas_table.cpp src/engine/images/bitmap.cpp)
pkg_check_modules(librsvg REQUIRED IMPORTED_TARGET librsvg-2.0)
pkg_check_modules(liblz4 REQUIRED IMPORTED_TARGET GLOBAL liblz4)
target_link_libraries(atlas PRIVATE tool_foundation PkgConfig::librsvg PkgConfig::liblz4)
target_link_options(atlas PRIVATE ${unchecked_linking})
target_compile_options(atlas PRIVATE -O2)  # it draws whole pages pixel by pixel, in every build

if(TARGET engine_draw_test)
    add_dependencies(engine_draw_test atlas)
    target_compile_definitions(engine_draw_test PRIVATE ATLAS_TOOL="$<TARGET_FILE:atlas>")
endif()

function(game_atlas name)
    set(output ${CMAKE_BINARY_DIR}/content/pictures/${name})
    add_custom_command(OUTPUT ${output}.json ${output}.pages
                       COMMAND atlas ${output} ${CMAKE_SOURCE_DIR}/content/pictures ${ARGN}
                       DEPENDS atlas ${ARGN} DEPFILE ${output}.d COMMENT "Drawing ${name}" VERBATIM)
    set_property(GLOBAL APPEND PROPERTY atlases ${output}.json ${output}.pages)
endfunction()

function(game_pictures)
    cmake_parse_arguments(PARSE_ARGV 0 pictures "" "" "ALONE")
    set(sources ${CMAKE_SOURCE_DIR}/content/pictures)
    set(done "")
    foreach(atlas ${pictures_UNPARSED_ARGUMENTS})
        string(REGEX REPLACE "=.*" "" name ${atlas})
        string(REGEX REPLACE ".*=" "" folders ${atlas})
        string(REPLACE "," ";" folders ${folders})
        list(APPEND done ${folders})
        list(TRANSFORM folders REPLACE "(.+)" "${sources}/\\1/*.svg" OUTPUT_VARIABLE patterns)
        file(GLOB files CONFIGURE_DEPENDS ${patterns})
        game_atlas(${name} ${files})
    endforeach()
    file(GLOB folders CONFIGURE_DEPENDS RELATIVE ${sources} ${sources}/*)
    list(REMOVE_ITEM folders ${done})
    foreach(folder ${folders})
        file(GLOB files CONFIGURE_DEPENDS ${sources}/${folder}/*.svg)
        if(folder IN_LIST pictures_ALONE)
            foreach(file ${files})
                get_filename_component(name ${file} NAME_WE)
                game_atlas(${folder}-${name} ${file})
            endforeach()
        elseif(files)
            game_atlas(${folder} ${files})
        endif()
    endforeach()

    # Deletes atlases whose sources are gone, so that they don't ship.
    get_property(atlases GLOBAL PROPERTY atlases)
    file(GLOB old ${CMAKE_BINARY_DIR}/content/pictures/*)
    list(REMOVE_ITEM old ${atlases})
    if(old)
        file(REMOVE_RECURSE ${old})
    endif()
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/content/pictures)
    add_custom_target(pictures ALL DEPENDS ${atlases})
endfunction()
