# A floor of the house: one folder of src/, one library. Its headers are seen through a folder of their own,
# so "engine/drawing/view.h" can be included only by a floor that names engine below.
function(floor name)
	file(GLOB sources CONFIGURE_DEPENDS src/${name}/*.cpp src/${name}/*/*.cpp)
	list(REMOVE_ITEM sources ${CMAKE_SOURCE_DIR}/src/game/main.cpp)
	set(seen ${CMAKE_BINARY_DIR}/floors/${name})
	file(MAKE_DIRECTORY ${seen})
	file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${name} ${seen}/${name} SYMBOLIC)
	if(sources)
		add_library(${name} STATIC ${sources})
		target_include_directories(${name} PUBLIC ${seen})
		target_link_libraries(${name} PUBLIC ${ARGN})
		target_precompile_headers(${name} REUSE_FROM standard)
	else()
		add_library(${name} INTERFACE)
		target_include_directories(${name} INTERFACE ${seen})
		target_link_libraries(${name} INTERFACE ${ARGN})
	endif()
endfunction()

# The standard headers, compiled once for everybody: a third less time. CMake's own spelling of these options has
# whole paths where ccache cannot shorten them, and no other copy of the project would profit.
set(CMAKE_CXX_COMPILE_OPTIONS_CREATE_PCH
	-Xclang -include -Xclang CMakeFiles/standard.dir/cmake_pch.hxx -x c++-header)
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include-pch <PCH_FILE>)
if(NOT EXISTS ${CMAKE_BINARY_DIR}/standard.cpp)
	file(WRITE ${CMAKE_BINARY_DIR}/standard.cpp "")
endif()
add_library(standard OBJECT ${CMAKE_BINARY_DIR}/standard.cpp)
target_link_libraries(standard PRIVATE lib_fmt)
target_compile_options(standard PUBLIC "SHELL:-Xclang -fno-pch-timestamp")
set_target_properties(standard PROPERTIES CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/precompile)
target_precompile_headers(standard PRIVATE <algorithm> <array> <cmath> <cstdint> <functional> <map> <memory> <optional>
	<span> <string> <string_view> <unordered_map> <utility> <variant> <vector> <fmt/format.h> <glm/glm.hpp>)

# Each names the floors that it stands on, and with them all below.
floor(base lib_fmt lib_json lib_zlib)
floor(data base)
floor(state data)
floor(maps state)
floor(rules maps)
floor(engine base lib_sdl lib_gl lib_freetype lib_mesh lib_stb lib_net)
floor(models engine maps)
file(CREATE_LINK ${CMAKE_SOURCE_DIR}/shaders ${CMAKE_BINARY_DIR}/floors/models/shaders SYMBOLIC)  # some are C++, too
floor(world models rules)
floor(audio engine data)
floor(net engine state)
floor(api world audio)
floor(entities api net)
floor(ui api)
floor(game ui entities)

# The desktop's network library tells by exceptions what it cannot do. They stay in these files.
if(NOT EMSCRIPTEN)
	file(GLOB network CONFIGURE_DEPENDS src/engine/net/*.cpp)
	set_source_files_properties(${network} PROPERTIES COMPILE_OPTIONS -fexceptions SKIP_PRECOMPILE_HEADERS ON)
endif()
set_source_files_properties(src/net/session.cpp PROPERTIES
	COMPILE_DEFINITIONS "SERVER_KEY=\"${SERVER_KEY}\";PHONE_SERVER=\"${PHONE_SERVER}\"")
