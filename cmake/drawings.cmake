# Draws the game's icon and the pictures of offers, each into a file of its own.
add_executable(drawings tools/drawings/main.cpp tools/atlas/svg_picture.cpp)
target_include_directories(drawings PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(drawings PRIVATE engine_images foundation_files PkgConfig::librsvg)

# The icon is for desktops and docks.
set(icon ${CMAKE_BINARY_DIR}/content/icon.png)
add_custom_command(OUTPUT ${icon} COMMAND drawings ${CMAKE_BINARY_DIR}/content ${CMAKE_SOURCE_DIR}/content/icon.svg
                   DEPENDS drawings ${CMAKE_SOURCE_DIR}/content/icon.svg COMMENT "Drawing the icon" VERBATIM)
add_custom_target(icon ALL DEPENDS ${icon})

# Pictures of offers don't ship with the game. The service provides them.
file(GLOB drawings CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Service/Offers/*.svg)
set(output ${CMAKE_BINARY_DIR}/content/offers)
file(MAKE_DIRECTORY ${output})
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/offers.drawn
                   COMMAND drawings ${output} ${drawings}
                   COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/offers.drawn
                   DEPENDS drawings ${drawings} COMMENT "Drawing offers" VERBATIM)
add_custom_target(offer_pictures ALL DEPENDS ${CMAKE_BINARY_DIR}/offers.drawn)
add_dependencies(boot_start_test offer_pictures)
