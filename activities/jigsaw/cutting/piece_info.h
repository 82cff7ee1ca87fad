#pragma once
#include <optional>
#include <string>
#include <vector>

namespace jigsaw {

// Puzzle files store the numbers of these values, so keep their order.
enum class EJointType { Male, Female }; // Male is a tab, Female is the socket for a tab
enum class EJointPosition { Top, Left, Right, Bottom };

struct SJointInfo {
    EJointType _jointType{};
    EJointPosition _jointPosition{};
    int _jointWidth = 0, _jointHeight = 0; // pixels

    std::string ToString() const;
    bool operator==(const SJointInfo&) const = default;
};

/// The joints of one puzzle piece. It has at most one joint on each side, and none where the side is the edge of the
/// picture.
class SPieceInfo {
public:
    explicit SPieceInfo(int pieceId) : _id(pieceId) {}

    /// The piece's number: row × number of columns + column. Rows and columns count from 0, beginning at the lower
    /// left.
    int ID() const { return _id; }
    int TotalJoints() const { return int(_joints.size()); }
    bool AddJoint(SJointInfo joint); // returns false if that side already has a joint
    bool HaveJoint(EJointPosition position) const { return GetJoint(position).has_value(); }
    bool HasTab(EJointPosition position) const;
    std::optional<SJointInfo> GetJoint(EJointPosition position) const;
    SJointInfo operator[](EJointPosition position) const; // throws an exception if that side has no joint
    const std::vector<SJointInfo>& GetJoints() const { return _joints; }

    std::string ToString() const;
    bool operator==(const SPieceInfo&) const = default;

private:
    int _id;
    std::vector<SJointInfo> _joints;
};

}
